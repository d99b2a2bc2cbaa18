namespace Varnholt;

/// <summary>How those who walk keep apart: five people on one spot would be a crowd that hides the farm.</summary>
static class WorkersMeet
{
    /// <summary>Two who walk the same way part when they are so near to each other, and use so much of their speed for it.</summary>
    const float Together = 4, Hurry = .45f;

    /// <summary>
    /// Who walks behind another lets him go ahead, and that one hastens: one gains what the other loses, so the work takes no longer. For the same reason who has let the train pass
    /// hastens until he has caught up.
    /// </summary>
    public static float Pace(this EmployeeView self, float seconds)
    {
        var way = self.mover.Velocity;
        float pace = 1;
        if (self.late > 0)
        {
            pace += Hurry;
            self.late -= Hurry * seconds;
        }
        foreach (var worker in self.data.GetParent<EmployeeComponent>().employees)
        {
            if (!self.Sees(worker, out var from, out var velocity) || Vector2.Dot(velocity, way) <= 0) continue;
            float near = 1 - from.Length() / Together;
            if (near > 0) pace -= MathF.Sign(Vector2.Dot(from, way + velocity)) * Hurry * MathF.Min(1, 2 * near);
        }
        return Math.Clamp(pace, 1 - Hurry, 1 + Hurry);
    }

    /// <summary>So far ahead one sees who comes towards him, and so much room they leave each other.</summary>
    const float Sight = 7, Room = 2.3f;
    /// <summary>The most that one steps aside, in parts of the way ahead.</summary>
    const float Aside = .8f;
    /// <summary>Who is already so far to one's right is passed on that side.</summary>
    const float OnRight = .3f;
    /// <summary>Who is so near to where he goes walks straight to it.</summary>
    const float There = 1;

    /// <summary>Where to walk instead while somebody comes towards him: each steps to his right in time.</summary>
    public static Vector2 Past(this EmployeeView self, Vector2 to)
    {
        var at = self.figure.WorldPosition;
        float far = Vector2.Distance(at, to);
        if (far < There) return to;
        var way = (to - at) / far;
        var right = new Vector2(way.Y, -way.X);
        foreach (var worker in self.data.GetParent<EmployeeComponent>().employees)
        {
            if (!self.Sees(worker, out var from, out var velocity) || Vector2.Dot(velocity, way) >= 0) continue;
            float ahead = Vector2.Dot(from, way), beside = Vector2.Dot(from, right), missing = Room - MathF.Abs(beside);
            if (ahead is <= 0 or > Sight || missing <= 0) continue;
            float aside = MathF.Min(Aside, missing / ahead);
            return at + far * Vector2.Normalize(way + right * (beside > OnRight ? -aside : aside));
        }
        return to;
    }

    /// <summary>So far ahead he sees that he would come before the train, and for so many seconds he lets it pass.</summary>
    const float NextSteps = 1.2f, Patience = 5;
    /// <summary>A worker and a car, a little smaller than they look from afar: who only brushes its rim need not wait.</summary>
    static readonly Vector2 person = new(1.1f, 2.2f), car = new(1.7f, 1.6f);

    /// <summary>Whether he waits until the train has passed. Whom it has reached already walks on.</summary>
    public static bool LetsTrainPass(this EmployeeView self, Vector2 to, float seconds)
    {
        var at = self.figure.WorldPosition;
        bool meets = !self.IsBeforeTrain(at) && self.IsBeforeTrain(at + NextSteps * Vector2.Normalize(to - at)) && (self.waits > 0 || self.MayLinger());
        self.waits = meets ? self.waits + seconds : 0;
        if (self.waits is 0 or > Patience) return false;
        self.late += seconds;
        return true;
    }

    static bool IsBeforeTrain(this EmployeeView self, Vector2 feet)
    {
        var body = Area.Around(feet + new Vector2(0, person.Y / 2), person);
        foreach (var part in self.data.GetParent<EmployeeComponent>().GetParent<World>().GetComponent<TrainComponent>().GetComponent<TrainComponentView>().cars)
            if (part.body.Shown && Area.Around(part.body.WorldPosition + new Vector2(0, car.Y / 3), car).Overlaps(body)) return true;
        return false;
    }

    /// <summary>Where he is he hides no fruit, and nobody else stands or walks.</summary>
    public static bool MayLinger(this EmployeeView self) =>
        !self.ways.HidesCrop(self.figure.WorldPosition) && !self.data.GetParent<EmployeeComponent>().employees.Any(worker => self.Sees(worker, out var from, out _) && from.Length() < Room);

    /// <param name="from">The way from oneself to him.</param>
    static bool Sees(this EmployeeView self, Employee worker, out Vector2 from, out Vector2 velocity)
    {
        (from, velocity) = (default, default);
        if (worker == self.data || worker.GetComponent<EmployeeView>() is not { mover: not null } other) return false;
        (from, velocity) = (other.figure.WorldPosition - self.figure.WorldPosition, other.mover.Velocity);
        return true;
    }
}
