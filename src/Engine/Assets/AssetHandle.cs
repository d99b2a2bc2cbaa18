namespace Varnholt.Engine;

/// <summary>
/// Somebody's hold on a template. When the last one is released the template leaves the memory, and is read anew for whoever
/// asks for it later.
/// </summary>
public sealed class AssetHandle
{
    readonly Templates templates;
    readonly string key;

    internal AssetHandle(Templates templates, string key)
    {
        (this.templates, this.key) = (templates, key);
        templates.Hold(key);
    }

    /// <summary>It has not been released.</summary>
    public bool IsValid { get; private set; } = true;

    public Node Make(Node parent) => IsValid ? templates.Make(key, parent) : throw new InvalidOperationException($"'{key}' was released");

    /// <summary>Doing it twice does no harm.</summary>
    public void Release()
    {
        if (!IsValid) return;
        IsValid = false;
        templates.LetGo(key);
    }
}
