/*
 * Inspects a component's class by reflection the first time Of meets its runtime type, then
 * answers from a static cache shared by all threads.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Vell.Engine;

/// <summary>Which frame callbacks a component class overrides, so that the others needn't be called.</summary>
sealed class ComponentKind
{
    static readonly ConcurrentDictionary<Type, ComponentKind> kinds = [];

    public readonly bool HasStart, HasFrame, HasAnimate, HasLate, HasFixed, HasApplication;
    public readonly int FrameOrder, LateOrder, FixedOrder;

    ComponentKind(Type type)
    {
        // The names must match Component's virtual methods exactly, since a mismatch gives false
        // without an error.
        HasStart = Overrides(type, "Start");
        HasFrame = Overrides(type, "Frame");
        HasAnimate = Overrides(type, "Animate");
        HasLate = Overrides(type, "LateFrame");
        HasFixed = Overrides(type, "FixedFrame");
        HasApplication = Overrides(type, "ApplicationPaused") || Overrides(type, "ApplicationQuits");
        // A subclass without its own attribute takes over its base class's; with none at all, the
        // three orders are 0.
        var order = type.GetCustomAttribute<CallbackOrderAttribute>(inherit: true);
        FrameOrder = order?.Frame ?? 0;
        LateOrder = order?.Late ?? 0;
        FixedOrder = order?.Fixed ?? 0;
    }

    public static ComponentKind Of(Component component) => kinds.GetOrAdd(component.GetType(), static type => new(type));

    static bool Overrides(Type type, string method)
    {
        // Climbs base classes, so an override inherited from an intermediate class counts.
        // GetBaseDefinition leads an override back to Component, whereas an overload or a "new"
        // method leads elsewhere and is ignored.
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
            foreach (var candidate in t.GetMember(method, MemberTypes.Method,
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (((MethodInfo)candidate).GetBaseDefinition().DeclaringType == typeof(Component)) return true;
        return false;
    }
}
