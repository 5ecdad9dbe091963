using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Dialogue;
using Vell.Game.Tutorial;

namespace Vell.Game.Collection;

/// <summary>
/// The part of the panel that guides the player through a task of the tutorial. A finger points at a card, then at its action, and at the back button
/// when the task is done. Until then the back button is disabled, unless the task can't be done here.
/// </summary>
public sealed partial class SelectionPanel
{
    /// <summary>Seconds in which the player can look at the crystal's rewards before the next dialogue.</summary>
    const float TimeAfterOpening = 2;

    [InjectOptional] readonly VellDialogService? dialogService;

    readonly DiscernibleStruct<bool> alwaysOn = new(true), pointsAtAction = new(false), pointsAtSlot = new(false), pointsAtBackButton = new(false);
    ILens<ISelectableElement>? highlightedElement;

    /// <summary>Keeps the back button disabled.</summary>
    ILens? backButtonLens;
    Routine? tutorialSequence;

    /// <summary>Checks the tutorial's task again, because the player may have undone it, and resumes the guidance.</summary>
    public void UpdateTutorialState()
    {
        // The tracker itself would update only in the next frame.
        info!.tutorialReq?.UpdateSatisfaction();
        if (tutorialSequence is { IsRunning: true }) return;
        if (info.tutorialReq is TutorialRequirementEquipNumAlien team)
            StartRoutine(ref tutorialSequence, GuidePlayer(team, () => PointForTeam(team), team.OnInventoryEnterDialog, team.OnEquipCompleteDialogue, pause: 0));
        else if (info.tutorialReq is TutorialRequirementOpenLoot crystal)
        {
            // No greeting if the crystal is in its slot already: the player closed the game while the timer ran.
            string openingDialogue = SelectionSlot.IsEmpty ? crystal.OnInventoryEnterDialog : "";
            StartRoutine(ref tutorialSequence, GuidePlayer(crystal, () => PointForCrystal(crystal), openingDialogue, crystal.OnOpenCompleteDialog, TimeAfterOpening));
        }
        // The tutorial's task is on another screen.
        else if (info.otherTutorialActive) BackButton!.ConfigureHighlight(alwaysOn);
    }

    /// <summary>Points at one step after the other until the requirement is satisfied. Without arguments, <see cref="PointAt"/> removes the finger.</summary>
    IEnumerator GuidePlayer(TutorialRequirement requirement, Action pointAtNextStep, string openingDialogue, string closingDialogue, float pause)
    {
        BackButton!.ConfigureHighlight(pointsAtBackButton);
        focusComp.ConfigureHighlight(pointsAtAction);
        SelectionSlot.ConfigureHighlight(pointsAtSlot);
        bool hasGreeted = false, wasUnsatisfied = !requirement.IsSatisfied.Current;
        while (!requirement.IsSatisfied.Current)
        {
            if (!IsFullyActive()) PointAt();
            else
            {
                if (!hasGreeted && StartDialogue(openingDialogue) is { } greetingFinished)
                {
                    PointAt();
                    yield return greetingFinished.ToYieldInstruction();
                }
                hasGreeted = true;
                pointAtNextStep();
            }
            yield return null;
        }
        PointAt();
        if (wasUnsatisfied)
        {
            yield return new WaitSeconds(pause);
            while (!IsFullyActive()) yield return null;
            if (StartDialogue(closingDialogue) is { } praiseFinished) yield return praiseFinished.ToYieldInstruction();
        }
        PointAt(back: true);
    }

    /// <summary>Starts a dialogue; null if there is none.</summary>
    IPromise? StartDialogue(string dialogue) => dialogue.Length > 0 ? dialogService?.StartDialog(dialogue, allowEnvironmentBg: true).HasFinished : null;

    /// <summary>Points at the next step towards a team with enough aliens, or with the required alien. Without a required id, any alien will do.</summary>
    void PointForTeam(TutorialRequirementEquipNumAlien requirement)
    {
        var card = listedElements.Find(IsWanted);
        bool canChoose = card != null && (SelectionSlot.IsEmpty || requirement.AttemptRequireBaseID.Length > 0);
        if (!canChoose) PointAt(back: true);
        else if (focusComp.CachedFocus is { } focus && IsWanted(focus)) PointAt(action: true);
        else PointAt(card);

        bool IsWanted(ILens<ISelectableElement> element) => element.Data is SelectableAlienWrapper { InUse: false } alien
            && (requirement.AttemptRequireBaseID.Length == 0 || alien.AlienInstance.Representation.AlienBase.BaseID == requirement.AttemptRequireBaseID);
    }

    void PointForCrystal(TutorialRequirementOpenLoot requirement)
    {
        var (card, focus) = (listedElements.Find(IsWanted), focusComp.CachedFocus);
        if (SelectionSlot.ReferenceElement is SelectableLootWrapper slottedCrystal)
        {
            // The player only has to wait: the tutorial's crystal is ready within seconds.
            if (slottedCrystal.LootInstance.LootBase.BaseID == requirement.LootBaseID && slottedCrystal.GetRemainingTime() > 0) PointAt();
            // Another crystal occupies the slot and can't be opened now.
            else if (slottedCrystal.GetMainFocusButtonOverride()?.IsCurrentlyValid() != true) PointAt(back: true);
            else if (slottedCrystal.Equals(focus?.Data)) PointAt(action: true);
            else PointAt(slot: true);
        }
        else if (card == null) PointAt(back: true);
        else if (focus != null && IsWanted(focus)) PointAt(action: true);
        else PointAt(card);

        bool IsWanted(ILens<ISelectableElement> element) => element.Data is SelectableLootWrapper crystal
            && string.Equals(crystal.LootInstance.LootBase.BaseID, requirement.LootBaseID, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Points at one of these, or at nothing. The back button is enabled only while the finger points at it.</summary>
    void PointAt(ILens<ISelectableElement>? card = null, bool action = false, bool slot = false, bool back = false)
    {
        if (card != highlightedElement)
        {
            highlightedElement = card;
            foreach (var button in buttons) button.ConfigureHighlight(card != null && button.ReferenceElement == card.Data ? alwaysOn : null);
        }
        pointsAtAction.UpdateValue(action);
        pointsAtSlot.UpdateValue(slot);
        if (back) LensUtilities.FlushLens(ref backButtonLens);
        else backButtonLens ??= BackButton?.RequestButtonNonInteractable();
        pointsAtBackButton.UpdateValue(back);
    }

    void EndTutorial()
    {
        StopRoutine(tutorialSequence);
        LensUtilities.FlushLens(ref backButtonLens);
        SelectionSlot.ConfigureHighlight(null);
        (tutorialSequence, highlightedElement) = (null, null);
    }
}
