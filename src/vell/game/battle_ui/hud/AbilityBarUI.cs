using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>The button of one of the player's abilities, in the form of a door. It shows how far the ability is charged, and uses it when it is tapped.</summary>
public sealed class AbilityBarUI : BattleDoorUI
{
    [Authored] public Image abilityIcon = null!;

    /// <summary>Shown after a tap, while the ability waits for its turn.</summary>
    [Authored] public SceneObject waitingSign = null!;

    /// <summary>Shown while the alien hasn't learnt this ability yet.</summary>
    [Authored] public SceneObject missingSign = null!;

    /// <summary>The tile that charges the ability.</summary>
    [Authored] public Image tile = null!;

    /// <summary>The index of the ability among those of the active alien.</summary>
    [Authored] public int abilityIndex;

    [Inject] readonly MatchSoundManager matchSoundManager = null!;
    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly AbilityDescriptions abilityDescriptions = null!;

    /// <summary>Null while the alien hasn't learnt this ability yet.</summary>
    Meter? cachedAbilityMeter;

    /// <summary>Keeps the sound of a charged door playing.</summary>
    Lens? readySound;

    public void Setup(Sprite sprite) => abilityIcon.Sprite = sprite;

    public void ActivateAbility()
    {
        if (!IsReady)
        {
            Refuse();
            return;
        }
        usedAt = World.Time.UnscaledNow;
        matchSoundManager.PlayUseTechniqueClip();
        cachedAbilityMeter!.SetValue(0);
        vellAbilityManager.ActivateAbility(Side.Left, abilityIndex);
    }

    protected override void Initialized()
    {
        base.Initialized();
        activationButton.OnClick += ActivateAbility;
        vellAbilityManager.AddDoor(this);
        vellAbilityManager.LeftIndex.OnValueChanged += ConnectMeter;
        ConnectMeter();
    }

    /// <summary>Stops the sound of a charged door, because the door is hidden.</summary>
    protected override void Deactivated() => LensUtilities.FlushLens(ref readySound);

    protected override void Destroyed()
    {
        if (!IsInitialized) return;
        base.Destroyed();
        vellAbilityManager.LeftIndex.OnValueChanged -= ConnectMeter;
        if (cachedAbilityMeter != null) cachedAbilityMeter.CurrentValue.OnValueChanged -= MeterChanged;
    }

    protected override void Frame()
    {
        if (!IsInitialized) return;
        if (!IsReady) LensUtilities.FlushLens(ref readySound);
        else readySound ??= matchSoundManager.CreateTechniqueReadyLoop();
        if (!waitingSign.IsAlive()) return;
        bool isWaiting = vellAbilityManager.IsWaiting(abilityIndex);
        if (waitingSign.IsActive != isWaiting) waitingSign.SetActive(isWaiting);
    }

    protected override void UpdateArrangement()
    {
        // The doors are counted from 1, and the first one swaps aliens.
        int door = abilityIndex + 2;
        Arrange(battleHUD.GetAbilityHidden(abilityIndex), battleHUD.GetAbilityDisabled(abilityIndex), battleHUD.GetHighlightAbilityDoor(door));
        UpdateGlow();
    }

    protected override DoorHint.Text Describe()
    {
        var alien = encounterInstance.LeftTeam.Aliens[vellAbilityManager.LeftIndex.Current];
        var ability = alien.Representation.AlienBase
            .GetAbilitiesForTier(alien.Progress.StarTier.Current, alien.Progress.ArchetypeId.Current!, ignoreTierLock: true)[abilityIndex];
        string name = abilityDescriptions.GetName(ability, alien);
        if (!isOpen) return new(name, abilityDescriptions.DescribeUnlock(alien), TileId: null);
        // Shows the damage beside the name, because some descriptions are only a joke.
        string damage = AbilityDescriptions.FormatDamage(AbilityDescriptions.GetDamage(ability, alien));
        return new($"{name}  {damage}".TrimEnd(), abilityDescriptions.Describe(ability, alien), TileEffect.GetChargingTile(abilityIndex));
    }

    void ConnectMeter()
    {
        if (cachedAbilityMeter != null) cachedAbilityMeter.CurrentValue.OnValueChanged -= MeterChanged;
        var meters = vellAbilityManager.AbilityMeters;
        isOpen = abilityIndex < meters.Count;
        if (missingSign.IsAlive()) missingSign.SetActive(!isOpen);
        if (tile.IsAlive()) tile.Enabled = isOpen;
        UpdateDoor();
        cachedAbilityMeter = isOpen ? meters[abilityIndex] : null;
        if (cachedAbilityMeter != null) cachedAbilityMeter.CurrentValue.OnValueChanged += MeterChanged;
        MeterChanged();
    }

    void MeterChanged() => MoveBar(cachedAbilityMeter?.PercentageValue.Current ?? 0, skipAnimation: cachedAbilityMeter == null);
}
