using System.Reflection;

namespace Varnholt;

/// <summary>
/// Marks a static method that nobody calls by name: start-up finds it, and the attribute tells when it runs. It holds no
/// state and serves every entity and call.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
abstract class CalledAttribute : Attribute
{
    internal abstract void Register(Registry registry, MethodInfo method);

    /// <summary>Makes the object through which the framework calls the method. Its constructor takes the method as a delegate.</summary>
    private protected static object Adapt(MethodInfo method, Type adapter, params Type[] types)
    {
        try
        {
            var closed = adapter.MakeGenericType(types);
            return Activator.CreateInstance(closed, method.CreateDelegate(closed.GetConstructors()[0].GetParameters()[0].ParameterType))!;
        }
        catch (ArgumentException e)
        {
            throw Unfit(method, $"{adapter.Name[..^2]}<{string.Join(", ", types.Select(t => t.Name))}> does not take it ({e.Message})");
        }
    }

    private protected static InvalidOperationException Unfit(MethodInfo method, string why) =>
        new($"{method.DeclaringType!.Name}.{method.Name} could never be called: {why}");

    private protected static Type[] Parameters(MethodInfo method) => [.. method.GetParameters().Select(p => p.ParameterType)];
}

/// <summary>One of several things that happen in a fixed order, by number; numbers that are free belong to what is not there.</summary>
abstract class StepAttribute(int order) : CalledAttribute
{
    internal override void Register(Registry registry, MethodInfo method)
    {
        if (Parameters(method) is not [var about] || method.ReturnType != typeof(void))
            throw Unfit(method, "a step takes one argument and returns nothing");
        registry.AddStep(GetType(), order, method.Name, method.CreateDelegate(typeof(Action<>).MakeGenericType(about)));
    }
}
