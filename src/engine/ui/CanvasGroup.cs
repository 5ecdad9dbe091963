namespace Vell.Engine;

/// <summary>Fades and colours everything below it and decides whether it can be used. The answers are independent.</summary>
public sealed class CanvasGroup : Component
{
    [Authored] public float Alpha = 1;

    /// <summary>Multiplies all colours below, text and pictures alike; its alpha counts too.</summary>
    [Authored] public Color Tint = Color.White;

    /// <summary>False: buttons and the like below it do nothing, but look as before.</summary>
    [Authored] public bool Interactable = true;

    /// <summary>False: touches go through to what lies behind.</summary>
    [Authored] public bool BlocksRaycasts = true;

    /// <summary>Groups above have no say here.</summary>
    [Authored] public bool IgnoresParents;

    internal Color FullTint => Tint.WithAlpha(Tint.A * Alpha);

    protected override void Activated() => Object.Group = this;
    protected override void Deactivated() => Object.Group = null;
}
