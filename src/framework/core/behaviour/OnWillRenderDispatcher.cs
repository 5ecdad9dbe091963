namespace Kestra.Vantrel.Util;

public interface IOnWillRenderResponder
{
    /// <summary>What changes here is still seen in this frame.</summary>
    void OnWillRender();
}

/// <summary>Tells one responder that the renderer on this object is about to be drawn.</summary>
public class OnWillRenderDispatcher : Component
{
    Renderer? renderer;

    public IOnWillRenderResponder? Responder;

    protected override void Activated()
    {
        renderer = Get<Renderer>();
        if (renderer != null) renderer.OnWillDraw += NotifyResponder;
    }

    protected override void Deactivated()
    {
        if (renderer != null) renderer.OnWillDraw -= NotifyResponder;
    }

    void NotifyResponder()
    {
        if (Responder.IsAlive()) Responder.OnWillRender();
    }
}
