using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>Switches components and objects on, or off with reversed polarity.</summary>
public class EnableComponentOnAction : Engine.Component, IActionResponder
{
    [Authored] public Component? Component;
    [Authored] public new SceneObject? Object;
    [Authored] public List<Component?> ExtraComponents = [];
    [Authored] public List<SceneObject?> ExtraSceneObjects = [];
    [Authored] public bool ReversePolarity;

    /// <summary>Undoes the change when the promise in the payload settles, which stands for the end of the action.</summary>
    [Authored] public bool RevertOnExit;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        UpdateActiveness(!ReversePolarity);
        if (RevertOnExit && provider != null && provider.TryResolve<IPromise>(out var action, optional: true)) action.Always(Revert);
    }

    public void Revert() => UpdateActiveness(ReversePolarity);

    public void UpdateActiveness(bool activeness)
    {
        if (Component.IsAlive()) Component.Enabled = activeness;
        foreach (var component in ExtraComponents)
            if (component.IsAlive()) component.Enabled = activeness;
        if (Object.IsAlive()) Object.SetActive(activeness);
        foreach (var sceneObject in ExtraSceneObjects)
            if (sceneObject.IsAlive()) sceneObject.SetActive(activeness);
    }
}
