using System.Collections;
using Kestra.Vantrel.Util;
using Vell.Game.Tutorial;

namespace Vell.Game.Menu;

/// <summary>The tab with the player's team. Empty slots are there from the beginning; the others appear one after the other.</summary>
public sealed class NavigableTeamPanel : NavigablePanel, IMenuContext
{
    const string HintTemplate = "Templates/Tutorial/TeamHint";
    const float SecondsBetweenSlots = .1f;

    [Authored] public TeamSelectorComp teamSelectorComp = null!;

    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly Instantiator instantiator = null!;

    /// <summary>Lets the members of the team appear one by one.</summary>
    Routine? characterInRoutine;
    SceneObject? hint;

    public bool SelectionPanelDisableInfoButton => false;
    public bool SelectionPanelNeedsShade => false;

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        teamSelectorComp.Initialize();
        foreach (var slot in teamSelectorComp.AllSlots)
            if (slot.IsEmpty) slot.Active = true;
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        StartRoutine(ref characterInRoutine, ShowOneByOne([.. teamSelectorComp.AllSlots.Where(static slot => !slot.IsEmpty)]));
        UpdateHighlight();
        tutorialTracker.CurrentRequirement.OnValueChanged += UpdateHighlight;
    }

    protected override void BeforeInactivation(PanelDeactivationContext context)
    {
        base.BeforeInactivation(context);
        StopRoutine(characterInRoutine);
        tutorialTracker.CurrentRequirement.OnValueChanged -= UpdateHighlight;
        Highlight(null);
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        foreach (var slot in teamSelectorComp.AllSlots) slot.Active = false;
    }

    protected override void Destroyed() => tutorialTracker.CurrentRequirement.OnValueChanged -= UpdateHighlight;

    protected override void Frame()
    {
        bool isFingerVisible = teamSelectorComp.TorkSlots.Any(static slot => slot.IsPointedAt);
        if (isFingerVisible && hint == null) hint = instantiator.Copy(HintTemplate, Transform);
        hint?.SetActive(isFingerVisible);
    }

    IEnumerator ShowOneByOne(List<FillableSlot> slots)
    {
        foreach (var slot in slots)
        {
            slot.Active = true;
            while (!slot.IsFullyLoaded) yield return null;
            yield return new WaitSeconds(SecondsBetweenSlots);
        }
    }

    /// <summary>Points at the slot that the tutorial asks the player to fill.</summary>
    void UpdateHighlight()
    {
        var hero = teamSelectorComp.CharacterSlot;
        if (tutorialTracker.GetActiveBeg<TutorialBegEquipNumCharacters>() != null) Highlight(hero.IsEmpty ? hero : null);
        else if (tutorialTracker.GetActiveBeg<TutorialBegEquipNumAliens>() != null)
        {
            // The tutorial may want a certain alien. In a full team, the first one makes room for it.
            Highlight(teamSelectorComp.TorkSlots.FirstOrDefault(static slot => slot.IsEmpty) ?? teamSelectorComp.TorkSlots[0]);
        }
        else Highlight(null);
    }

    /// <summary>Points at this slot and at no other. Null turns this off.</summary>
    void Highlight(FillableSlot? target)
    {
        foreach (var slot in teamSelectorComp.AllSlots) slot.ConfigureHighlight(slot == target ? new DiscernibleStruct<bool>(true) : null);
    }
}
