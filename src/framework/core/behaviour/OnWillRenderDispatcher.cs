namespace Kestra.Vantrel.Util;

public interface IOnWillRenderResponder
{
    /// <summary>What changes here is still seen in this frame.</summary>
    void OnWillRender();
}

/// <summary>Tells one responder that this object is about to be drawn.</summary>
public class OnWillRenderDispatcher : Component
{
    public IOnWillRenderResponder? Responder;

    protected override void Activated() => World.OnBeforeRender += Tell;
    protected override void Deactivated() => World.OnBeforeRender -= Tell;

    void Tell()
    {
        if (Responder.IsAlive()) Responder.OnWillRender();
    }
}
