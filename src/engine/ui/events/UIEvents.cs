using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>Brings events to the components that handle them.</summary>
public static class UIEvents
{
    /// <summary>Sends to every working handler on the object; false: there was none.</summary>
    public static bool Send<THandler, TEvent>(SceneObject? target, TEvent data, Action<THandler, TEvent> call) where THandler : class
    {
        if (!target.IsAlive() || !target.IsActiveInHierarchy) return false;
        bool handled = false;
        using var snapshot = Snapshot<Component>.Of(target.ComponentList);
        foreach (var component in snapshot.Items)
        {
            if (component is not THandler handler || !Works(component) || data is PointerEvent pointer && !AcceptsButton(component, pointer.Button)) continue;
            handled = true;
            try
            {
                call(handler, data);
            }
            catch (Exception exception)
            {
                component.World.Log.Exception(exception, component);
            }
        }
        return handled;
    }

    /// <summary>Sends to the nearest object upwards that handles the event, and names it.</summary>
    public static SceneObject? SendUp<THandler, TEvent>(SceneObject? from, TEvent data, Action<THandler, TEvent> call) where THandler : class
    {
        var handler = FindHandler<THandler>(from, data is PointerEvent pointer ? pointer.Button : PointerButton.Left);
        return handler != null && Send(handler, data, call) ? handler : null;
    }

    /// <summary>The nearest object upwards with a working handler; null: none.</summary>
    public static SceneObject? FindHandler<THandler>(SceneObject? from, PointerButton button = PointerButton.Left) where THandler : class
    {
        for (var at = from.IfAlive(); at != null; at = at.Transform.Parent?.Object)
            foreach (var component in at.ComponentList)
                if (component is THandler && Works(component) && AcceptsButton(component, button)) return at;
        return null;
    }

    static bool AcceptsButton(Component component, PointerButton button) => button == PointerButton.Left || component is IAllButtonsHandler;
    static bool Works(Component component) => component.IsActiveAndEnabled && !component.IsDestroyed;
}
