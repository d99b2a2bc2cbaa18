namespace Varnholt.Tests;

public class FromAfarTests
{
    [Fact]
    public void From_afar_each_plant_is_pressed_where_it_is_seen_and_watered_where_it_was_bought_and_near_by_it_stands_there_again()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(5);
        var beds = Enumerable.Range(1, 50).Select(id => farm.Plant(id).GetComponent<ProducerView>()).ToList();
        CameraHelper.SetSize(farm.Scene, 14);
        farm.Wait(2);
        var bought = beds.Select(static bed => bed.plant.WorldPosition).ToList();
        foreach (var bed in beds)
        {
            bed.data.plantLevel = bed.data.GetMaxPlantLevel();
            bed.RefreshPlant();
        }
        CameraHelper.SetSize(farm.Scene, 25);
        farm.Wait(2);
        var stage = farm.Game.Stage;
        var missed = from bed in beds
                     let fruit = bed.oneFruit
                     let front = stage.Pointer.NodeAt(stage.View.FarmToWindow.Map(fruit.Node.World.Map(fruit.Extent.At(new(.5f, .4f)))))
                     where front?.IsIn(bed.templateObjTransform) != true
                     select $"{bed.data.DocData.Id}: {front?.Path}";
        Assert.Empty(missed);
        Assert.True(Vector2.Distance(beds[0].plant.WorldPosition, bought[0]) > 1);
        for (int i = 0; i < beds.Count; i++) Assert.True(Vector2.Distance(beds[i].touch.WorldPosition, bought[i]) < .01f, $"{i + 1} is watered elsewhere");
        CameraHelper.SetSize(farm.Scene, 14);
        farm.Wait(2);
        for (int i = 0; i < beds.Count; i++) Assert.True(Vector2.Distance(beds[i].plant.WorldPosition, bought[i]) < .01f, $"{i + 1} has not come back");
    }
}
