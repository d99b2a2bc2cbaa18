namespace Varnholt;

/// <summary>Flowers for gems; the basket offers the first three, cheapest first.</summary>
class DocFlowerSell : ConfigRecord
{
    public readonly int Id;
    [Within(1)] public readonly int Cost;
    [Within(1)] public readonly int Reward; // gems
}
[Rows(3)] sealed class TbFlowerSell : MapTable<int, DocFlowerSell>;
