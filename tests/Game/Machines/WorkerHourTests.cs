using static Varnholt.Tests.Machines.WorkerTests;

namespace Varnholt.Tests.Machines;

public class WorkerHourTests
{
    [Fact]
    public void Through_hours_of_work_nobody_stands_about_or_in_a_crowd_and_no_bed_is_kept_by_nobody()
    {
        using var farm = Begun();
        farm.OpenRings(6);
        for (int bed = 2; bed <= 60; bed++) farm.Plant(bed);
        for (int i = 0; i < 5; i++) Hire(farm);
        for (int i = 0; i < 3; i++)
        {
            DroneHelper.GetComponent(farm.Scene).UnlockChild().Forget();
            farm.Wait(1).Click(UIHelper.Visible<UIGetDrone>()!.View.ESGetBtn.View.E_GetButton);
        }
        farm.World.GetComponent<ElectricityComponent>().Unlock();
        farm.Wait(1);
        UIHelper.Hide<UIGetGenerator>();

        var workers = Workers(farm).employees;
        var drones = DroneHelper.GetComponent(farm.Scene).drones;
        var (onWorkers, onDrones) = (0, 0);
        var (idle, held, stood, free) = (new int[workers.Count], new int[workers.Count], new Vector2[workers.Count],
            new bool[workers.Count]);
        for (int seconds = 0; seconds < 2 * 3600; seconds++)
        {
            farm.Wait(1);
            if (seconds % 60 == 0) farm.World.GetComponent<CashierCounterComponent>().curCashierCounter!.ClearMoneyAndCountByAuto();
            for (int i = 0; i < workers.Count; i++)
            {
                bool busy = workers[i].battery.usage || workers[i].battery.power <= 0
                    || workers[i].GetComponent<EmployeeView>().target != null;
                idle[i] = busy ? 0 : idle[i] + 1;
                Assert.True(idle[i] < 60, $"worker {i} has had nothing to do for a minute");
                var at = workers[i].GetComponent<EmployeeView>().figure.WorldPosition;
                bool walks = Vector2.Distance(at, stood[i]) > 3 || workers[i].IsFree() != free[i];
                if (walks) (stood[i], free[i]) = (at, workers[i].IsFree());
                held[i] = walks || workers[i].battery.usage || workers[i].battery.power <= 0
                    || workers[i].GetComponent<EmployeeView>().target == null ? 0 : held[i] + 1;
                Assert.True(held[i] < 8, $"worker {i} wants to work and does not get away from {at}");
            }
            onWorkers += Pairs(workers.Select(worker => worker.GetComponent<EmployeeView>().figure.WorldPosition));
            onDrones += Pairs(drones.Select(drone => drone.GetComponent<DroneView>().ground.WorldPosition));
        }
        Assert.True(onWorkers < 60 && onDrones < 600, $"{onWorkers} times two workers hid each other, {onDrones} times two drones");
        foreach (var worker in workers) { worker.carrier.Stop(); worker.waterer.Stop(); }
        foreach (var drone in drones) drone.carrier.Stop();
        Assert.DoesNotContain(farm.Lines.producerDic.Values, bed => bed.hasTarget);

        static int Pairs(IEnumerable<Vector2> places)
        {
            var all = places.ToList();
            return all.SelectMany((place, i) => all.Skip(i + 1).Where(other => Vector2.Distance(place, other) < 1)).Count();
        }
    }
}
