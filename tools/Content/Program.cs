namespace Varnholt.Content;

static class Program
{
    const string Help = """
        paint SPRITE PICTURE.png [scale]     one sprite, by its file or key; scale is pixels for a unit of the drawing, 1 if none is given
        sound KEY SOUND.wav                  renders a sound and tells how loud each of its instruments is
        check                                whether everything is there and fits together; every build does it, too
        build CONTENT                        everything that the game loads, into this folder
        sheet [folder or pattern] SHEET.png  a labelled sheet of all sprites, of a theme's folder, or of names such as crop_corn_*
        clips [pattern] STRIPS.png [pixels]  clips and effects of the last build, each as a row of frames
        """;

    static int Main(string[] args)
    {
        try
        {
            switch (args)
            {
                case ["paint", var sprite, var picture]: Preview.Paint(sprite, picture, "1"); return 0;
                case ["paint", var sprite, var picture, var scale]: Preview.Paint(sprite, picture, scale); return 0;
                case ["sheet", var sheet]: return Preview.Sheet("", sheet);
                case ["sheet", var which, var sheet]: return Preview.Sheet(which, sheet);
                case ["clips", var strips]: return Strips.Draw("", strips);
                case ["clips", var which, var strips, var size]: return Strips.Draw(which, strips, size);
                case ["clips", var which, var strips]: return Strips.Draw(which, strips);
                case ["build", var content]: return Build.Run(content);
                case ["sound", var key, var sound]: return SoundPreview.Run(key, sound);
                case ["check"]: return Build.Run(Path.Combine(Sources.Folder, "..", "artifacts", "content"));
                default: Console.Error.WriteLine(Help); return 2;
            }
        }
        catch (Exception e)
        {
            Console.Error.WriteLine(ContentError.Tell(e));
            return 1;
        }
    }
}
