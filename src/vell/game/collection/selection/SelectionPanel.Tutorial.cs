using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Dialogue;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>
/// A finger shows the way while the tutorial wants something done here: to a card, to what can be done with it, and back when it is done. Until
/// then the way back is closed, unless the player can't do it here.
/// </summary>
public sealed partial class SelectionPanel
{
    /// <summary>Seconds for a look at what was in the crystal.</summary>
    const float TimeAfterOpening = 2;

    [InjectOptional] readonly VellDialogService? dialogService;

    readonly DiscernibleStruct<bool> alwaysOn = new(true), pointsAtAction = new(false), pointsAtSlot = new(false), pointsAtBackButton = new(false);
    ILens<ISelectableElement>? highlightedElement;
    ILens? stayLens;
    Routine? tutorialSequence;

    /// <summary>What was done for the tutorial may have been undone.</summary>
    public void UpdateTutorialState()
    {
        // The tracker looks only in the next frame.
        info!.tutorialReq?.UpdateSatisfaction();
        if (tutorialSequence is { IsRunning: true }) return;
        if (info.tutorialReq is TutorialRequirementEquipNumAlien team)
            StartRoutine(ref tutorialSequence, GuidePlayer(team, () => PointForTeam(team), team.OnInventoryEnterDialog, team.OnEquipCompleteDialogue, pause: 0));
        else if (info.tutorialReq is TutorialRequirementOpenLoot crystal)
        {
            // Who left the game while it ripened finds it in its place.
            string greeting = SelectionSlot.IsEmpty ? crystal.OnInventoryEnterDialog : "";
            StartRoutine(ref tutorialSequence, GuidePlayer(crystal, () => PointForCrystal(crystal), greeting, crystal.OnOpenCompleteDialog, TimeAfterOpening));
        }
        else if (info.otherTutorialActive) BackButton!.ConfigureHighlight(alwaysOn);
    }

    IEnumerator GuidePlayer(TutorialRequirement wish, Action point, string greeting, string praise, float pause)
    {
        BackButton!.ConfigureHighlight(pointsAtBackButton);
        focusComp.ConfigureHighlight(pointsAtAction);
        SelectionSlot.ConfigureHighlight(pointsAtSlot);
        bool hasGreeted = false, wasNeeded = !wish.IsSatisfied.Current;
        while (!wish.IsSatisfied.Current)
        {
            if (!IsFullyActive()) PointAt();
            else
            {
                if (!hasGreeted && StartDialogue(greeting) is { } greeted)
                {
                    PointAt();
                    yield return greeted.ToYieldInstruction();
                }
                hasGreeted = true;
                point();
            }
            yield return null;
        }
        PointAt();
        if (wasNeeded)
        {
            yield return new WaitSeconds(pause);
            while (!IsFullyActive()) yield return null;
            if (StartDialogue(praise) is { } said) yield return said.ToYieldInstruction();
        }
        PointAt(back: true);
    }

    /// <summary>Null: there is nothing to say.</summary>
    IPromise? StartDialogue(string dialogue) => dialogue.Length > 0 ? dialogService?.StartDialog(dialogue, allowEnvironmentBg: true).HasFinished : null;

    void PointForTeam(TutorialRequirementEquipNumAlien wish)
    {
        var card = listed.Find(IsWanted);
        bool canChoose = card != null && (SelectionSlot.IsEmpty || wish.AttemptRequireBaseID.Length > 0);
        if (!canChoose) PointAt(back: true);
        else if (focusComp.CachedFocus is { } focus && IsWanted(focus)) PointAt(action: true);
        else PointAt(card);

        bool IsWanted(ILens<ISelectableElement> element) => element.Data is SelectableAlienWrapper { InUse: false } alien
            && (wish.AttemptRequireBaseID.Length == 0 || alien.AlienInstance.Representation.AlienBase.BaseID == wish.AttemptRequireBaseID);
    }

    void PointForCrystal(TutorialRequirementOpenLoot wish)
    {
        var (card, focus) = (listed.Find(IsWanted), focusComp.CachedFocus);
        if (SelectionSlot.ReferenceElement is SelectableLootWrapper inPlace)
        {
            // It ripens within seconds.
            if (inPlace.LootInstance.LootBase.BaseID == wish.LootBaseID && inPlace.GetRemainingTime() > 0) PointAt();
            else if (inPlace.GetMainFocusButtonOverride()?.IsCurrentlyValid() != true) PointAt(back: true);
            else if (inPlace.Equals(focus?.Data)) PointAt(action: true);
            else PointAt(place: true);
        }
        else if (card == null) PointAt(back: true);
        else if (focus != null && IsWanted(focus)) PointAt(action: true);
        else PointAt(card);

        bool IsWanted(ILens<ISelectableElement> element) => element.Data is SelectableLootWrapper crystal
            && string.Equals(crystal.LootInstance.LootBase.BaseID, wish.LootBaseID, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>At one of these, or at nothing.</summary>
    void PointAt(ILens<ISelectableElement>? card = null, bool action = false, bool place = false, bool back = false)
    {
        if (card != highlightedElement)
        {
            highlightedElement = card;
            foreach (var button in buttons) button.ConfigureHighlight(card != null && button.ReferenceElement == card.Data ? alwaysOn : null);
        }
        pointsAtAction.UpdateValue(action);
        pointsAtSlot.UpdateValue(place);
        if (back) LensUtilities.FlushLens(ref stayLens);
        else stayLens ??= BackButton?.RequestButtonNonInteractable();
        pointsAtBackButton.UpdateValue(back);
    }

    void EndTutorial()
    {
        StopRoutine(tutorialSequence);
        LensUtilities.FlushLens(ref stayLens);
        SelectionSlot.ConfigureHighlight(null);
        (tutorialSequence, highlightedElement) = (null, null);
    }
}
