namespace Varnholt;

class DocEmployee : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    public readonly double Cost;
    public readonly bool IsAd; // hired for a ticket or an ad
}
[Rows(1, 5)] sealed class TbEmployee : MapTable<int, DocEmployee>; // as many waiting places
