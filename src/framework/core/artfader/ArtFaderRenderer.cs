using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.ArtFader;

/// <summary>Lets a fader tint and fade the renderer on the same object.</summary>
public class ArtFaderRenderer : ArtFaderComponent<ArtFaderRendererLens>, IOnWillRenderResponder
{
    OnWillRenderDispatcher? dispatcher;

    public void OnWillRender()
    {
        CurrentLens?.UpdatePropertyBlock();
        // Needs no further callbacks until the fader changes.
        dispatcher!.Enabled = false;
    }

    protected override ArtFaderRendererLens Request(ArtFader fader)
    {
        var lens = fader.RequestRendererLens(Get<Renderer>()!);
        lens.NeedsUpdate.OnValueChanged += WakeDispatcher;
        if (dispatcher == null) Object.Add<OnWillRenderDispatcher>(newDispatcher => (dispatcher = newDispatcher).Responder = this);
        else dispatcher.Enabled = true;
        return lens;
    }

    void WakeDispatcher()
    {
        if (CurrentLens is { IsDirty.Current: true }) dispatcher!.Enabled = true;
    }
}
