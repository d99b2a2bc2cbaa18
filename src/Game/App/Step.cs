using System.Reflection;

namespace Varnholt;

/// <summary>One step of the start-up. It names its classes, so that it can stand in the list before they are written.</summary>
sealed record Step(string Name, string[] Classes, Func<EntityScene, Task> Run)
{
    /// <summary>The first class that does not exist yet.</summary>
    public string? Missing => Classes.FirstOrDefault(name => Find(name) == null);

    public override string ToString() => Name;

    /// <summary>Adds a component to the scene or to another component.</summary>
    public static Step Add(string component, string? to = null) => new($"add {component}", to == null ? [component] : [component, to], scene =>
    {
        var owner = to == null ? scene : Component(scene, Find(to)!);
        owner.AddComponent(Find(component)!);
        return Task.CompletedTask;
    });

    /// <summary>Calls a system's operation on the component that it is made for, and waits for it.</summary>
    public static Step Call(string operation, Func<object?[]>? arguments = null)
    {
        string system = operation[..operation.IndexOf('.')], name = operation[(system.Length + 1)..];
        return new($"call {operation}", [system], async scene =>
        {
            var method = Find(system)!.GetMethods(BindingFlags.Static | BindingFlags.Public).FirstOrDefault(m => m.Name == name)
                ?? throw new MissingMethodException($"{system} has no operation {name}");
            var on = Component(scene, method.GetParameters()[0].ParameterType);
            object? result = method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [on, .. arguments?.Invoke() ?? []], null);
            if (result is Task task) await task;
        });
    }

    public static Step Show(string window)
    {
        var call = Call("UIComponentSystem.ShowWindow", () => [Find(window), null, false]);
        return call with { Name = $"show {window}", Classes = [.. call.Classes, window] };
    }

    public static Step Hide(string window)
    {
        var call = Call("UIComponentSystem.HideWindow", () => [Find(window)]);
        return call with { Name = $"hide {window}", Classes = [.. call.Classes, window] };
    }

    /// <summary>Lets the player see what there is before the next heavy step. The first frame draws it, the second goes on.</summary>
    public static readonly Step Picture = new("draw", [], async _ =>
    {
        await Task.Yield();
        await Task.Yield();
    });

    static Type? Find(string name) => typeof(Step).Assembly.GetType($"Varnholt.{name}");

    static Entity Component(Entity from, Type type) => Below(from, type) ?? throw new InvalidOperationException($"there is no {type.Name} in the scene yet");

    static Entity? Below(Entity entity, Type type)
    {
        if (entity.GetType() == type) return entity;
        foreach (var component in entity.Components.Values) if (Below(component, type) is { } found) return found;
        return null;
    }
}
