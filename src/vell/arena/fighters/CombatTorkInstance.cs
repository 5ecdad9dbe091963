using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// An alien in the arena. Burst is its health. Its stamina is counted in whole charges, which are removed one by one and not by damage.
/// Stamina that is gained beyond them becomes a charge when <see cref="ResolveStaminaCharge"/> counts again.
/// </summary>
public sealed partial class CombatTorkInstance : ITorkInstanceInfo, ITorkDataInfo, IStatusOwner
{
    const int FarthestDistance = 9999;

    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly Direction direction;
    [Inject] readonly ICharacterControllerTargeter characterSystemTargeter = null!;
    [Inject] readonly TorkLiveInstanceFacade.Factory torkLiveInstanceFactory = null!;

    readonly Dictionary<CombatTorkMeterType, Meter> combatTorkMeters = [];
    readonly DiscernibleStruct<int> distanceFromCenter = new();
    readonly LensManager<IntLens> maxDistanceFromCentre = new();
    readonly LensManager<Lens> disablePowerLenses = new();
    readonly DiscernibleClass<TorkLiveInstanceFacade> liveInstance = new();

    /// <summary>Raised when the charges of stamina have been counted again.</summary>
    public event Action ManuallyUpdateHealthBar = () => { };

    /// <summary>Raised when a meter gains or loses, or when the alien is moved. Not raised when a meter's value is set directly.</summary>
    public event Action ValuesChanged = () => { };

    [Inject] public TeamType TeamType { get; private set; }
    public string? InstanceID { get; private set; }
    public IAlienRepresentation Representation { get; private set; } = null!;
    public IAlienProgress Progress { get; private set; } = null!;
    public AlienStats Stats { get; private set; } = null!;
    public StatBag StatBag { get; private set; } = null!;
    public VisualStatusEffectBag VisualStatusEffectBag { get; private set; } = null!;
    public CombatAbilityGroup CombatAbilityGroup { get; private set; } = null!;
    public Direction Direction => direction;
    public ICharacterControllerTargeter CharacterControllerTargeter => characterSystemTargeter;
    public IDiscernibleValue<int> DistanceFromCenter => distanceFromCenter;

    /// <summary>The alien's model and the numbers that rise from it. Null after <see cref="CleanLiveInstance"/>.</summary>
    public IDiscernibleValue<TorkLiveInstanceFacade> LiveInstance => liveInstance;

    /// <summary>Since the fight began.</summary>
    public int TotalStaminaPointsRemoved { get; private set; }

    /// <summary>The number of whole charges of stamina. They are stored as the minimum of the stamina meter, so that damage can't remove them.</summary>
    public int StaminaCount => (int)MathF.Floor(Stamina.MinimumValue / (float)Stamina.WholeValue);
    public bool CheckTorkOutOfStamina => StaminaCount < 1;

    // "Dire" values are low enough for a warning.
    public bool BurstDire => GetMeter(CombatTorkMeterType.Burst).PercentageValue.Current <= gameConstants.BurstDirePercentage;
    public bool StaminaDire => StaminaCount <= gameConstants.StaminaDireNum;
    public bool StabilityDire => GetMeter(CombatTorkMeterType.Stability).PercentageValue.Current < gameConstants.StabilityDirePercentage;

    /// <summary>Null for a model that moves at its normal pace.</summary>
    float? ITorkInstanceInfo.RotationRateMultiplier => null;
    int? ITorkInstanceInfo.StaminaCount => StaminaCount;

    Meter Stamina => GetMeter(CombatTorkMeterType.Stamina);

    public Meter GetMeter(CombatTorkMeterType meterType) => combatTorkMeters[meterType];

    /// <summary>Moves the alien to any distance, regardless of the limits.</summary>
    public void MoveTorkTo(int distance) => distanceFromCenter.UpdateValue(distance);

    /// <summary>Moves the alien outwards, or inwards if the steps are negative. A move beyond the limit is refused, not shortened.</summary>
    public void ShiftTork(int steps)
    {
        int distance = distanceFromCenter.Current + steps;
        int farthest = maxDistanceFromCentre.AnyLensesExist() ? maxDistanceFromCentre.TypedLenses.Min(lens => lens.Value) : FarthestDistance;
        if (distance <= farthest) distanceFromCenter.UpdateValue(Math.Max(distance, 0));
    }

    public IntLens RequestMaximumDistanceFromCentre(int farthest)
    {
        var lens = maxDistanceFromCentre.CreateLens();
        lens.LoadLens(farthest);
        return lens;
    }

    /// <summary>Adds a charge of stamina.</summary>
    public void IncreaseTurnCounter() => ChangeTurnCounter(1);

    /// <summary>Takes a charge of stamina. The count can fall below 0.</summary>
    public void DecreaseTurnCounter()
    {
        ChangeTurnCounter(-1);
        TotalStaminaPointsRemoved++;
    }

    public void RefillStamina()
    {
        while (StaminaCount < FullStamina) IncreaseTurnCounter();
    }

    /// <summary>Changes <see cref="StaminaCount"/>, which is stored as the minimum of the stamina meter.</summary>
    public void ChangeMinimumValue(int charges) => SetMinimum(Stamina.MinimumValue + charges * Stamina.WholeValue);

    /// <summary>Sets <see cref="StaminaCount"/>, which is stored as the minimum of the stamina meter.</summary>
    public void SetMinimumValue(int charges) => SetMinimum(charges * Stamina.WholeValue);

    /// <summary>Counts the whole charges that the alien holds now. Returns whether their number has changed.</summary>
    public bool ResolveStaminaCharge()
    {
        int oldMinimum = Stamina.MinimumValue;
        SetMinimumValue((int)MathF.Floor(Stamina.PercentageValue.Current));
        World.Current.Notify(ManuallyUpdateHealthBar);
        return Stamina.MinimumValue != oldMinimum;
    }

    /// <summary>Called between two bouts. An alien that has burst gets its full health, any other one recovers a part of what it has lost.</summary>
    public void ResetTork()
    {
        var burst = GetMeter(CombatTorkMeterType.Burst);
        int current = burst.CurrentValue.Current;
        burst.SetValue(current < 1
            ? burst.WholeValue
            : current + (int)MathF.Floor(gameConstants.BurstMissingHealthRecoveryPercentageBetweenBout * burst.MissingValue));
    }

    /// <summary>Charges the alien's techniques of this colour.</summary>
    public void PowerAbilities(TileColor chargeColor, int amount)
    {
        if (!disablePowerLenses.AnyLensesExist()) CombatAbilityGroup.Charge(chargeColor, amount);
    }

    public Lens RequestDisablePowerLens() => disablePowerLenses.CreateLens();

    public void SetupLiveInstance()
    {
        liveInstance.Current?.CleanUp();
        liveInstance.UpdateValue(torkLiveInstanceFactory.Create(this));
    }

    public void CleanLiveInstance()
    {
        liveInstance.Current?.CleanUp();
        liveInstance.UpdateValue(null);
    }

    public void DisplayLiveInstance() => liveInstance.Current?.Enable();
    public void HideLiveInstance() => liveInstance.Current?.Disable();

    public void AnnounceChanges() => World.Current.Notify(ValuesChanged);

    void ChangeTurnCounter(int charges)
    {
        // Value and minimum have to change together: otherwise the meter would clamp the new value to the old minimum.
        var stopApplyLens = Stamina.RequestStopAutoApply();
        Stamina.AddValue(charges * Stamina.WholeValue);
        ChangeMinimumValue(charges);
        stopApplyLens.Finish();
        AnnounceChanges();
    }

    void SetMinimum(int value)
    {
        Stamina.MinimumValue = value;
        Stamina.ApplyChanges();
        AnnounceChanges();
    }
}
