using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>The button for swapping the player's alien, in the form of a door. Opening the selection costs nothing; the charge is used up when an alien is chosen.</summary>
public sealed class VellAlienSwapUI : BattleDoorUI
{
    /// <summary>Shows the face of the chosen alien until it enters.</summary>
    [Authored] public RawImage awaitedFace = null!;

    [Inject] readonly AlienSelectionPanel.Pool selectionPool = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly Battle.VellCharacterBattleManager fighters = null!;

    AlienInstanceRecipe? awaitedAlien;

    /// <summary>Also false while a chosen alien hasn't entered yet, even if the door is already full again.</summary>
    protected override bool IsReady => base.IsReady && awaitedAlien == null;

    public void ActivateSwap()
    {
        if (vellAbilityManager.SwapMeter.PercentageValue.Current < 1 || selectionPool.AwaitedAlien != null)
        {
            Refuse();
            return;
        }
        var enemy = encounterInstance.RightTeam.Aliens[fighters.RightIndex];
        selectionPool.Spawn(new(encounterInstance.LeftTeam.Aliens, enemy, new Deferred(), isSwap: true, canCancel: true));
    }

    protected override void Initialized()
    {
        base.Initialized();
        activationButton.OnClick += ActivateSwap;
        vellAbilityManager.SwapUI = this;
        vellAbilityManager.SwapMeter.CurrentValue.OnValueChanged += MeterChanged;
        MeterChanged();
    }

    protected override void Frame()
    {
        if (!IsInitialized || awaitedAlien == selectionPool.AwaitedAlien) return;
        awaitedAlien = selectionPool.AwaitedAlien;
        awaitedFace.Object.SetActive(awaitedAlien != null);
        UpdateGlow();
        if (awaitedAlien != null)
            TeamPortrait.Show(awaitedFace, awaitedAlien.Representation.AlienBase.GetArchetypeBadge(awaitedAlien.Progress.ArchetypeId.Current!), facesLeft: false);
    }

    protected override void Destroyed()
    {
        if (!IsInitialized) return;
        base.Destroyed();
        vellAbilityManager.SwapMeter.CurrentValue.OnValueChanged -= MeterChanged;
    }

    protected override void UpdateArrangement() =>
        Arrange(battleHUD.GetAlienSwitchDoorHidden(), battleHUD.GetAlienSwitchDoorDisabled(), battleHUD.GetHighlightAbilityDoor(door: 1));

    protected override DoorHint.Text Describe() => new(GetText("selection_swap_title"), GetText("door_swap_description"), TileId: Battle.VellCombatSystem.keySwap);

    string GetText(string key) => localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.combat));

    void MeterChanged() => MoveBar(vellAbilityManager.SwapMeter.PercentageValue.Current, skipAnimation: false);
}
