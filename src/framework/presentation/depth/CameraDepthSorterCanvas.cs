using Kestra.Vantrel;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>Places the canvas on the same object in the depth range of its layer, and sets its sorting order accordingly.</summary>
public sealed class CameraDepthSorterCanvas : VantrelInitializableBehaviour, ICameraDepthSorterComponent
{
    [Authored] public int layer;

    /// <summary>Null for the default camera.</summary>
    [Authored] public CameraIdentifier? identifier;

    /// <summary>Whether other canvases that come to the front move above this one.</summary>
    [Authored] public bool countsAsLayerable = true;

    [Inject] readonly CameraIdentifierService cameraDatabase = null!;
    [InjectOptional] readonly SortingLayerOverride? sortingLayerOverride;

    Canvas canvas = null!;
    CameraDepthSorter? depthManager;
    IMutableDestructibleLens<CameraDepthSorterConfig>? baseLens;

    public int Layer
    {
        get => layer;
        set
        {
            layer = value;
            RefreshLens();
        }
    }

    public Canvas Canvas
    {
        get
        {
            Initialize();
            return canvas;
        }
    }

    /// <summary>Moves the canvas in front of all visible layers that count as layerable. Others, such as the pointing finger's, may stay in front.</summary>
    public void BringToFront()
    {
        Initialize();
        // Releases its own place first, so that it doesn't move in front of itself.
        LensUtilities.FlushLens(ref baseLens);
        if (depthManager.IsAlive()) Layer = depthManager.GetCurrentMaxLayer(overrideLayerable: false) + 1;
        else RefreshLens();
    }

    /// <summary>Reserves a place for another component in this canvas's current layer. Returns null if the canvas has no camera.</summary>
    public IMutableDestructibleLens<CameraDepthSorterConfig>? RequestLens(ICameraDepthSorterComponent depthComponent)
    {
        Initialize();
        return depthManager.IfAlive()?.RequestLens(new(layer, depthComponent, countsAsLayerable));
    }

    public void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer)
    {
        // A canvas is flat, so it needs no depth within the layer.
        newSizeInLayer = 0;
        canvas.PlaneDistance = info.PreviousLayerDepth;
        canvas.SortingOrder = info.Layer;
    }

    protected override void Initialized()
    {
        base.Initialized();
        canvas = Get<Canvas>() ?? throw new InvalidOperationException($"{this} needs a Canvas on the same object");
        canvas.Mode = CanvasMode.Camera;
        var info = CameraIdentifierService.TryLookup(cameraDatabase, identifier);
        canvas.Camera = info?.Camera;
        depthManager = info?.DepthManager;
    }

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        if (sortingLayerOverride != null) layer = sortingLayerOverride.Layer;
        RefreshLens();
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref baseLens);

    void RefreshLens()
    {
        if (!this.IsAlive() || !IsActiveAndEnabled || !IsInitialized) return;
        var data = new CameraDepthSorterConfig(layer, this, countsAsLayerable);
        if (baseLens != null) baseLens.SetData(data);
        else baseLens = depthManager.IfAlive()?.RequestLens(data);
    }
}
