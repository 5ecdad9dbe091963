namespace Kestra.Vantrel.Util;

public interface IOnWillRenderResponder
{
    /// <summary>Called right before drawing. Changes made here are visible in the same frame.</summary>
    void OnWillRender();
}

/// <summary>Notifies a responder when the renderer on this object is about to be drawn.</summary>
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
