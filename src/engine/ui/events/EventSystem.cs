namespace Vell.Engine;

/// <summary>
/// The component that turns the player's input into events, at the beginning of each frame. If there are several event systems, only the
/// one that became active first works.
/// </summary>
[CallbackOrder(Frame = -1000)]
public sealed class EventSystem : Component
{
    readonly List<InputModule> modules = [];
    InputModule? activeModule;

    /// <summary>The pixels that a finger may move before its press becomes a drag.</summary>
    [Authored] public int DragThreshold = 10;

    /// <summary>Whether the selected object receives the events for moving, confirming and cancelling.</summary>
    [Authored] public bool SendsNavigation = true;

    /// <summary>The object that modules for the keyboard select when they become active, unless another one is selected already.</summary>
    [Authored] public SceneObject? FirstSelected;

    /// <summary>The object that receives the keyboard's input; null if there is none.</summary>
    public SceneObject? Selected { get; private set; }

    /// <summary>The working event system of the current world; null if there is none.</summary>
    public static EventSystem? Current => World.Current.EventSystems is { Count: > 0 } all ? all[0] : null;

    public void Select(SceneObject? target)
    {
        if (Selected == target) return;
        var (previous, data) = (Selected, new UIEvent());
        Selected = target;
        UIEvents.Send<IDeselectHandler, UIEvent>(previous, data, static (handler, e) => handler.Deselected(e));
        UIEvents.Send<ISelectHandler, UIEvent>(target, data, static (handler, e) => handler.Selected(e));
    }

    /// <summary>Appends everything under a pixel that receives touches, front to back.</summary>
    public void RaycastAll(Vector2 pixel, List<RaycastHit> hits) => UIRaycast.All(World, pixel, hits);

    /// <summary>Whether something was tapped here a moment ago, so that another tap may be the second half of a double tap.</summary>
    public bool WasJustTapped(Vector2 pixel) => activeModule?.WasJustTapped(pixel) == true;

    protected override void Activated() => World.EventSystems.Add(this);

    protected override void Deactivated()
    {
        World.EventSystems.Remove(this);
        activeModule?.Deactivate();
        activeModule = null;
    }

    protected override void Frame()
    {
        if (Current != this) return;
        if (!Selected.IsAlive()) Selected = null;
        modules.Clear();
        Object.GetAll(modules);
        foreach (var module in modules)
        {
            module.EventSystem = this;
            module.UpdateModule();
        }
        // The active module stays until the input of another one is used.
        var next = activeModule.IsAlive() && activeModule.IsSupported ? activeModule : null;
        foreach (var module in modules)
        {
            if (!module.IsActiveAndEnabled || !module.IsSupported || !module.ShouldActivate) continue;
            next = module;
            break;
        }
        next ??= modules.Find(static module => module.IsActiveAndEnabled && module.IsSupported);
        if (next != activeModule)
        {
            activeModule?.Deactivate();
            activeModule = next;
            next?.Activate();
        }
        activeModule?.Process();
    }
}
