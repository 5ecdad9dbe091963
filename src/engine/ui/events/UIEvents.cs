using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>Methods that send events to the components that handle them.</summary>
public static class UIEvents
{
    /// <summary>Calls every active handler on the object. Returns false if there is none.</summary>
    public static bool Send<THandler, TEvent>(SceneObject? target, TEvent data, Action<THandler, TEvent> call) where THandler : class
    {
        if (!target.IsAlive() || !target.IsActiveInHierarchy) return false;
        bool isHandled = false;
        // Goes through a copy of the list, because handlers may add or remove components.
        using var snapshot = Snapshot<Component>.Of(target.ComponentList);
        foreach (var component in snapshot.Items)
        {
            if (component is not THandler handler || !IsUsable(component) || data is PointerEvent pointer && !AcceptsButton(component, pointer.Button)) continue;
            isHandled = true;
            try
            {
                call(handler, data);
            }
            catch (Exception error)
            {
                component.World.Log.Exception(error, component);
            }
        }
        return isHandled;
    }

    /// <summary>Sends the event to the nearest object, going up, that handles it. Returns that object, or null.</summary>
    public static SceneObject? SendUp<THandler, TEvent>(SceneObject? from, TEvent data, Action<THandler, TEvent> call) where THandler : class
    {
        var handler = FindHandler<THandler>(from, data is PointerEvent pointer ? pointer.Button : PointerButton.Left);
        return handler != null && Send(handler, data, call) ? handler : null;
    }

    /// <summary>Returns the nearest object, going up, that has an active handler. Null if there is none.</summary>
    public static SceneObject? FindHandler<THandler>(SceneObject? from, PointerButton button = PointerButton.Left) where THandler : class
    {
        for (var sceneObject = from.IfAlive(); sceneObject != null; sceneObject = sceneObject.Transform.Parent?.Object)
            foreach (var component in sceneObject.ComponentList)
                if (component is THandler && IsUsable(component) && AcceptsButton(component, button)) return sceneObject;
        return null;
    }

    static bool AcceptsButton(Component component, PointerButton button) => button == PointerButton.Left || component is IAllButtonsHandler;
    static bool IsUsable(Component component) => component.IsActiveAndEnabled && !component.IsDestroyed;
}
