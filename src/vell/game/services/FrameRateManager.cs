using Kestra.Vantrel.Util;

namespace Vell.Game.Services;

/// <summary>Sets the target frame rate, which is halved while the player wants to save power.</summary>
public sealed class FrameRateManager : ITimeDilationConfig
{
    readonly PreferenceManager preferenceManager;
    bool stateDirty;

    public FrameRateManager(PreferenceManager preferenceManager)
    {
        this.preferenceManager = preferenceManager;
        Load();
        UpdateLowPowerMode();
    }

    public bool LowPowerOn { get; private set; }
    public int TargetFrameRate => LowPowerOn ? 30 : 60;

    /// <summary>The most by which game time advances in one frame, in fixed steps.</summary>
    public float MaxDeltaTimeMultiplier => 3;

    public void Load() => LowPowerOn = preferenceManager.LowPowerOn;

    public void UpdateLowPowerMode() => World.Current.Time.TargetFrameRate = TargetFrameRate;

    public void ToggleLowPower() => SetLowPower(!LowPowerOn);

    public void SetLowPower(bool setTo)
    {
        if (LowPowerOn == setTo) return;
        stateDirty = true;
        LowPowerOn = setTo;
        SaveChangesIfDirty();
        UpdateLowPowerMode();
    }

    public void SaveChangesIfDirty()
    {
        if (!stateDirty) return;
        preferenceManager.LowPowerOn = LowPowerOn;
        preferenceManager.SavePreferences();
        stateDirty = false;
    }
}
