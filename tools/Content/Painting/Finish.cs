namespace Varnholt.Content;

/// <summary>How a shape differs from the common recipe: the words of data-paint.</summary>
[Flags]
enum Finish { None = 0, Flat = 1, Soft = 2, Gloss = 4, Wide = 8, Calm = 16, Sunk = 32, Turn = 64, Edgeless = 128, Inlay = 256 }
