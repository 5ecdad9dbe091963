using System.Globalization;

namespace Vell.Arena;

/// <summary>Authored values that replace what a fight knows about an alien.</summary>
public sealed class TorkInstanceBehaviour : Component, ITorkInstanceInfo
{
    [Authored] public float RotationRateMultiplier = 1;

    /// <summary>The charges of stamina. The model gets tired with the last one.</summary>
    [Authored] internal int staminaCount = 100;

    float? ITorkInstanceInfo.RotationRateMultiplier => RotationRateMultiplier;
    int? ITorkInstanceInfo.StaminaCount => staminaCount;

    public void SetStamina(int value) => staminaCount = value;
}

/// <summary>Lets a tester change the aliens' stamina.</summary>
public sealed class TorkInstanceValueSetter : Component
{
    [Authored] internal TorkInstanceBehaviour torkInstanceBehaviour = null!;
    [Authored] internal Slider staminaSlider = null!;
    [Authored] internal Label staminaTextMesh = null!;

    public void SetTorkStamina()
    {
        staminaTextMesh.Text = staminaSlider.Value.ToString(CultureInfo.InvariantCulture);
        torkInstanceBehaviour.SetStamina((int)staminaSlider.Value);
    }

    protected override void Start()
    {
        staminaSlider.OnChanged += _ => SetTorkStamina();
        SetTorkStamina();
    }
}
