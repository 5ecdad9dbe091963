using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// An alien in the arena. Burst is its health. Its stamina counts in whole charges, which it can't lose by damage but only one by one;
/// what it gains beyond them becomes a charge when <see cref="ResolveStaminaCharge"/> counts anew.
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

    /// <summary>The count of stamina was taken anew.</summary>
    public event Action ManuallyUpdateHealthBar = () => { };

    /// <summary>A meter gained or lost, or the alien was moved. A meter that is set outright says nothing.</summary>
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

    /// <summary>Null after <see cref="CleanLiveInstance"/>.</summary>
    public IDiscernibleValue<TorkLiveInstanceFacade> LiveInstance => liveInstance;

    /// <summary>Since the fight began.</summary>
    public int TotalStaminaPointsRemoved { get; private set; }
    public int StaminaCount => (int)MathF.Floor(Stamina.MinimumValue / (float)Stamina.WholeValue);
    public bool CheckTorkOutOfStamina => StaminaCount < 1;

    public bool BurstDire => GetMeter(CombatTorkMeterType.Burst).PercentageValue.Current <= gameConstants.BurstDirePercentage;
    public bool StaminaDire => StaminaCount <= gameConstants.StaminaDireNum;
    public bool StabilityDire => GetMeter(CombatTorkMeterType.Stability).PercentageValue.Current < gameConstants.StabilityDirePercentage;

    float? ITorkInstanceInfo.RotationRateMultiplier => null;
    int? ITorkInstanceInfo.StaminaCount => StaminaCount;

    Meter Stamina => GetMeter(CombatTorkMeterType.Stamina);

    public Meter GetMeter(CombatTorkMeterType meterType) => combatTorkMeters[meterType];

    /// <summary>Anywhere, whatever the limits.</summary>
    public void MoveTorkTo(int distance) => distanceFromCenter.UpdateValue(distance);

    /// <summary>Outwards by so many steps, or inwards. A step beyond the limit is refused, not shortened.</summary>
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

    public void IncreaseTurnCounter() => ChangeTurnCounter(1);

    /// <summary>Below nothing, too.</summary>
    public void DecreaseTurnCounter()
    {
        ChangeTurnCounter(-1);
        TotalStaminaPointsRemoved++;
    }

    public void RefillStamina()
    {
        while (StaminaCount < FullStamina) IncreaseTurnCounter();
    }

    public void ChangeMinimumValue(int number) => SetMinimum(Stamina.MinimumValue + number * Stamina.WholeValue);
    public void SetMinimumValue(int number) => SetMinimum(number * Stamina.WholeValue);

    /// <summary>Counts the whole charges that the alien holds now; true when there are more or fewer than before.</summary>
    public bool ResolveStaminaCharge()
    {
        int before = Stamina.MinimumValue;
        SetMinimumValue((int)MathF.Floor(Stamina.PercentageValue.Current));
        World.Current.Notify(ManuallyUpdateHealthBar);
        return Stamina.MinimumValue != before;
    }

    /// <summary>Between two bouts: who burst is whole again, anybody else recovers a part of what he lost.</summary>
    public void ResetTork()
    {
        var burst = GetMeter(CombatTorkMeterType.Burst);
        int current = burst.CurrentValue.Current;
        burst.SetValue(current < 1
            ? burst.WholeValue
            : current + (int)MathF.Floor(gameConstants.BurstMissingHealthRecoveryPercentageBetweenBout * burst.MissingValue));
    }

    /// <summary>Charges its techniques of that colour.</summary>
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

    void ChangeTurnCounter(int by)
    {
        // Value and minimum have to move as one, or the meter would clamp the first against the old second.
        var hold = Stamina.RequestStopAutoApply();
        Stamina.AddValue(by * Stamina.WholeValue);
        ChangeMinimumValue(by);
        hold.Finish();
        AnnounceChanges();
    }

    void SetMinimum(int value)
    {
        Stamina.MinimumValue = value;
        Stamina.ApplyChanges();
        AnnounceChanges();
    }
}
