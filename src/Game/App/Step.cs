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

    /// <summary>Calls an operation on the component that it is made for.</summary>
    public static Step Call(string operation, Func<object?[]>? arguments = null, bool wait = true)
    {
        string owner = operation[..operation.IndexOf('.')], name = operation[(owner.Length + 1)..];
        return new($"call {operation}", [owner], async scene =>
        {
            var method = Method(owner, name) ?? Method($"{owner}System", name) ?? throw new MissingMethodException($"{owner} has no operation {name}");
            var on = Component(scene, method.IsStatic ? method.GetParameters()[0].ParameterType : method.DeclaringType!);
            object?[] given = arguments?.Invoke() ?? [];
            object? result = method.IsStatic ? Invoke(method, null, [on, .. given]) : Invoke(method, on, given);
            if (result is not Task task) return;
            if (wait) await task;
            else task.Forget();
        });
    }

    public static Step Show(string window) => Call("UIComponent.ShowWindow", () => [Find(window), null]) with { Name = $"show {window}", Classes = ["UIComponent", window] };

    public static Step Hide(string window) => Call("UIComponent.HideWindow", () => [Find(window)]) with { Name = $"hide {window}", Classes = ["UIComponent", window] };

    /// <summary>Lets the player see what there is before the next heavy step. The first frame draws it, the second goes on.</summary>
    public static readonly Step Picture = new("draw", [], async _ =>
    {
        await Task.Yield();
        await Task.Yield();
    });

    /// <summary>Nobody is to see a farm that is not painted yet.</summary>
    public static readonly Step AllPictures = new("wait for the pictures", [], async _ =>
    {
        while (!GameHost.Current!.Surroundings.HasPictures()) await Task.Yield();
    });

    static Type? Find(string name) => typeof(Step).Assembly.GetType($"Varnholt.{name}");

    static MethodInfo? Method(string owner, string name) =>
        Find(owner)?.GetMethods(BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public).FirstOrDefault(method => method.Name == name && !method.IsGenericMethod);

    static object? Invoke(MethodInfo method, object? on, object?[] given)
    {
        var defaults = method.GetParameters().Skip(given.Length).Select(parameter => parameter.DefaultValue);
        return method.Invoke(on, BindingFlags.DoNotWrapExceptions, null, [.. given, .. defaults], null);
    }

    static Entity Component(Entity from, Type type) => Below(from, type) ?? throw new InvalidOperationException($"there is no {type.Name} in the scene yet");

    static Entity? Below(Entity entity, Type type)
    {
        if (entity.GetType() == type) return entity;
        foreach (var component in entity.Components.Values) if (Below(component, type) is { } found) return found;
        return null;
    }
}
