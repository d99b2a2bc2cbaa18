namespace Varnholt;

/// <summary>Files that are loaded all together, by a label.</summary>
enum EAssetFolder { Configs = 1 }

static class AssetLabelManagement
{
    static readonly Dictionary<EAssetFolder, string> folderLabel = new() { [EAssetFolder.Configs] = "table" };

    public static string? GetLabel(EAssetFolder folder) => folderLabel.GetValueOrDefault(folder);

    /// <summary>By the folder's name, exactly as it is written.</summary>
    public static string? GetLabel(string folder) => Enum.TryParse(folder, out EAssetFolder known) ? GetLabel(known) : null;

    /// <summary>Where the content has the files with that label.</summary>
    public static string FolderOf(string label) =>
        label == GetLabel(EAssetFolder.Configs) ? "config" : throw new KeyNotFoundException($"nothing is labelled '{label}'");
}
