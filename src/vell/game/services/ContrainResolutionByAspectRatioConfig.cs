namespace Vell.Game.Services;

/// <summary>The largest part of the screen that is not longer than the art allows; reckoned anew when the window has changed.</summary>
public sealed class ContrainResolutionByAspectRatioConfig
{
    /// <summary>The side that may be cut.</summary>
    public enum MaxAspectRatioConstrainMode
    {
        Width = 0,
        Height = 1,
    }

    readonly float ratio;
    readonly MaxAspectRatioConstrainMode constrainMode;
    readonly Func<Rect> screen;
    [InjectOptional] readonly SafeAreaConfig? simulated;
    Rect lastSafeArea, area;
    bool isConstrained;

    public ContrainResolutionByAspectRatioConfig(float xAspect, float yAspect, MaxAspectRatioConstrainMode constrainMode)
        : this(xAspect, yAspect, constrainMode, static () => World.Current.SafeArea) { }

    internal ContrainResolutionByAspectRatioConfig(float xAspect, float yAspect, MaxAspectRatioConstrainMode constrainMode, Func<Rect> screen)
    {
        (this.constrainMode, this.screen) = (constrainMode, screen);
        ratio = constrainMode == MaxAspectRatioConstrainMode.Height ? yAspect / xAspect : xAspect / yAspect;
        Refresh();
    }

    /// <summary>In pixels; empty while nothing has to be cut.</summary>
    public Rect ConstrainedResolution
    {
        get
        {
            Refresh();
            return area;
        }
    }

    public bool IsConstrained
    {
        get
        {
            Refresh();
            return isConstrained;
        }
    }

    /// <summary>Where the controls of a screen may be, in its pixels: also on a telephone that is only simulated.</summary>
    public Rect Usable => simulated is { SafeAreaOn: true } ? simulated.GetSafeArea(World.Current.Screen) : IsConstrained ? area : screen();

    void Refresh()
    {
        var safe = screen();
        if (safe == lastSafeArea) return;
        lastSafeArea = safe;
        CalculateMaxScreenSpace(safe);
    }

    void CalculateMaxScreenSpace(Rect safe)
    {
        Snitch.Log("Calculating Max Screen Space");
        (area, isConstrained) = (default, false);
        if (constrainMode == MaxAspectRatioConstrainMode.Height && ratio < safe.Height / safe.Width)
        {
            float height = safe.Width * ratio;
            Constrain("Height", safe.Height - height, height, safe with { Y = safe.Y + (safe.Height - height) / 2, Height = height });
        }
        else if (constrainMode == MaxAspectRatioConstrainMode.Width && ratio < safe.Width / safe.Height)
        {
            float width = safe.Height * ratio;
            Constrain("Width", safe.Width - width, width, safe with { X = safe.X + (safe.Width - width) / 2, Width = width });
        }
        Snitch.Log($"Resulting Safe Area Rect: {area}");
    }

    void Constrain(string side, float whiteSpace, float length, Rect part)
    {
        (area, isConstrained) = (part, true);
        Snitch.Log($"Constrained by {side}");
        Snitch.Log($"Ratio{ratio}");
        Snitch.Log($"White Space{whiteSpace}");
        Snitch.Log($"New {side}{length}");
    }
}
