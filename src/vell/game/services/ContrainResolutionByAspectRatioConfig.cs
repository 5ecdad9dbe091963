namespace Vell.Game.Services;

/// <summary>Calculates the largest part of the screen with an aspect ratio that the art allows. Updated when the window changes.</summary>
public sealed class ContrainResolutionByAspectRatioConfig
{
    /// <summary>The side that may be cut.</summary>
    public enum MaxAspectRatioConstrainMode
    {
        Width = 0,
        Height = 1,
    }

    /// <summary>The largest allowed length of the side that may be cut, divided by the other side.</summary>
    readonly float maxRatio;
    readonly MaxAspectRatioConstrainMode constrainMode;
    readonly Func<Rect> getSafeArea;
    [InjectOptional] readonly SafeAreaConfig? simulatedPhone;
    Rect lastSafeArea, area;
    bool isConstrained;

    public ContrainResolutionByAspectRatioConfig(float xAspect, float yAspect, MaxAspectRatioConstrainMode constrainMode)
        : this(xAspect, yAspect, constrainMode, static () => World.Current.SafeArea) { }

    internal ContrainResolutionByAspectRatioConfig(float xAspect, float yAspect, MaxAspectRatioConstrainMode constrainMode, Func<Rect> getSafeArea)
    {
        (this.constrainMode, this.getSafeArea) = (constrainMode, getSafeArea);
        maxRatio = constrainMode == MaxAspectRatioConstrainMode.Height ? yAspect / xAspect : xAspect / yAspect;
        Refresh();
    }

    /// <summary>In pixels. Empty if nothing has to be cut.</summary>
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

    /// <summary>The area for the controls of a screen, in pixels. Takes a simulated telephone into account.</summary>
    public Rect UsableArea => simulatedPhone is { SafeAreaOn: true } ? simulatedPhone.GetSafeArea(World.Current.Screen) : IsConstrained ? area : getSafeArea();

    void Refresh()
    {
        var safeArea = getSafeArea();
        if (safeArea == lastSafeArea) return;
        lastSafeArea = safeArea;
        CalculateMaxScreenSpace(safeArea);
    }

    void CalculateMaxScreenSpace(Rect safeArea)
    {
        Snitch.Log("Calculating Max Screen Space");
        (area, isConstrained) = (default, false);
        if (constrainMode == MaxAspectRatioConstrainMode.Height && maxRatio < safeArea.Height / safeArea.Width)
        {
            float height = safeArea.Width * maxRatio;
            Constrain("Height", safeArea.Height - height, height, safeArea with { Y = safeArea.Y + (safeArea.Height - height) / 2, Height = height });
        }
        else if (constrainMode == MaxAspectRatioConstrainMode.Width && maxRatio < safeArea.Width / safeArea.Height)
        {
            float width = safeArea.Height * maxRatio;
            Constrain("Width", safeArea.Width - width, width, safeArea with { X = safeArea.X + (safeArea.Width - width) / 2, Width = width });
        }
        Snitch.Log($"Resulting Safe Area Rect: {area}");
    }

    void Constrain(string side, float whiteSpace, float length, Rect constrainedArea)
    {
        (area, isConstrained) = (constrainedArea, true);
        Snitch.Log($"Constrained by {side}");
        Snitch.Log($"Ratio{maxRatio}");
        Snitch.Log($"White Space{whiteSpace}");
        Snitch.Log($"New {side}{length}");
    }
}
