namespace Vell.Framework.Presentation;

/// <summary>Scales the root canvas on the same object from a reference resolution to the screen, and also by the screen's physical height.</summary>
public sealed class SlidingCanvasScaler : Component
{
    const float kLogBase = 2;

    Canvas? m_Canvas;

    public enum ScreenMatchMode { MatchWidthOrHeight = 0, Expand = 1, Shrink = 2 }

    [Authored] public ScaleFactorCurve? scaleFactorCurve;
    [Authored] public float referencePixelsPerUnit { get; set; } = 100;
    [Authored] public Vector2 referenceResolution { get; set; } = new(800, 600);
    [Authored] public ScreenMatchMode screenMatchMode { get; set; }

    /// <summary>0 scales by the screen's width, 1 by its height. Values in between mix both.</summary>
    [Authored] public float matchWidthOrHeight { get; set; }

    protected override void Activated()
    {
        m_Canvas = Get<Canvas>();
        Handle();
    }

    protected override void Deactivated() => Write(scale: 1, pixelsPerUnit: 100);

    protected override void Frame() => Handle();

    void Handle()
    {
        if (!m_Canvas.IsAlive() || m_Canvas.Parent != null || m_Canvas.Mode == CanvasMode.World) return;
        HandleScaleWithScreenSize();
    }

    void HandleScaleWithScreenSize()
    {
        var screen = World.Screen;
        float byWidth = screen.Width / referenceResolution.X, byHeight = screen.Height / referenceResolution.Y;
        float scale = screenMatchMode switch
        {
            ScreenMatchMode.Expand => Math.Min(byWidth, byHeight),
            ScreenMatchMode.Shrink => Math.Max(byWidth, byHeight),
            _ => Between(byWidth, byHeight, Math.Clamp(matchWidthOrHeight, 0, 1)),
        };
        if (scaleFactorCurve != null) scale *= scaleFactorCurve.ScaleFactorByHeightInches.Evaluate(screen.ToInches(screen.Height));
        Write(scale, referencePixelsPerUnit);
    }

    /// <summary>Interpolates logarithmically, so that the midpoint between twice and half the size is the original size.</summary>
    static float Between(float a, float b, float weight)
    {
        float logA = MathF.Log(a, kLogBase), logB = MathF.Log(b, kLogBase);
        return MathF.Pow(kLogBase, logA + (logB - logA) * weight);
    }

    void Write(float scale, float pixelsPerUnit)
    {
        if (m_Canvas.IsAlive()) (m_Canvas.ScaleFactor, m_Canvas.ReferencePixelsPerUnit) = (scale, pixelsPerUnit);
    }
}
