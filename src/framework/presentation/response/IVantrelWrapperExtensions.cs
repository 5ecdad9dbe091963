/*
 * Builds compound payloads on top of a given one, which may be null. Each overload with values
 * calls the one with one value fewer, then binds its own last value; the overload without values
 * creates the bindings object.
 */
namespace Vell.Framework.Presentation;

public static class IVantrelWrapperExtensions
{
    /// <summary>Creates a payload to which bindings can be added without changing the given one. A compound payload is copied instead of wrapped.</summary>
    public static CompoundActionResponse CreateCompoundActionResponse(this IVantrelWrapper? baseWrapper)
    {
        if (baseWrapper is not CompoundActionResponse compound) return new(baseWrapper, new());
        // The result shares the base payload but has its own bindings object, and compounds don't
        // nest with repeated calls.
        return new(compound.BaseWrapper, compound.ActionBindings == null ? new() : new(compound.ActionBindings));
    }

    public static CompoundActionResponse CreateCompoundActionResponse<T1>(this IVantrelWrapper? baseWrapper, T1 t1)
    {
        var compound = baseWrapper.CreateCompoundActionResponse();
        // Never null here, because both paths of the overload without values pass a bindings
        // object.
        compound.ActionBindings!.SetBinding(t1);
        return compound;
    }

    public static CompoundActionResponse CreateCompoundActionResponse<T1, T2>(this IVantrelWrapper? baseWrapper, T1 t1, T2 t2)
    {
        var compound = baseWrapper.CreateCompoundActionResponse(t1);
        compound.ActionBindings!.SetBinding(t2);
        return compound;
    }

    public static CompoundActionResponse CreateCompoundActionResponse<T1, T2, T3>(
        this IVantrelWrapper? baseWrapper, T1 t1, T2 t2, T3 t3)
    {
        var compound = baseWrapper.CreateCompoundActionResponse(t1, t2);
        // The values are bound in the order t1, t2, t3.
        compound.ActionBindings!.SetBinding(t3);
        return compound;
    }
}
