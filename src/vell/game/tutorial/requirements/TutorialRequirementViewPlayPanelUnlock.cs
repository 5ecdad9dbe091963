/*
 * Checks whether a game mode's button is among the unlocked ones in the profile, and can add it
 * there. The prompts only lead to the play tab; the list in the profile decides the outcome, for
 * UpdateSatisfaction as well as for DoSatisfy, which extends it.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementViewPlayPanelUnlockDescriptor : BaseTutorialRequirementDescriptor
{
    /// <summary>The name of the game mode's button.</summary>
    [Authored] public string buttonUnlockRequirement = "QuickPlay";
}

/// <summary>Satisfied when the player has seen how a game mode unlocks.</summary>
public sealed class TutorialRequirementViewPlayPanelUnlock : TutorialRequirement
{
    readonly ProfileAttributes profileAttributes;
    readonly string buttonUnlockRequirement;

    public TutorialRequirementViewPlayPanelUnlock(
        TutorialRequirementViewPlayPanelUnlockDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel,
        SceneDatabase sceneDatabase, VellNavigablePanelDatabase panels)
        : base(descriptor, profileAttributes, syncPanel)
    {
        this.profileAttributes = profileAttributes;
        buttonUnlockRequirement = descriptor.buttonUnlockRequirement;
        AddBeg(new TutorialBegNavigateToScene(sceneDatabase.Menu!));
        AddBeg(new TutorialBegNavigateToMenuTab(panels.Play!));
        SetAvailable();
    }

    /// <summary>
    /// Evaluated anew at each call, so the requirement is unsatisfied again if the name is no
    /// longer in the list.
    /// </summary>
    public override void UpdateSatisfaction() => SetSatisfied(profileAttributes.GetPlayPanelButtonsUnlocked().Contains(buttonUnlockRequirement));

    protected override IPromise DoSatisfy()
    {
        // The setter receives the whole list, so the names unlocked earlier are passed along with
        // the new one.
        var unlocking = profileAttributes.SetPlayPanelButtonsUnlocked([.. profileAttributes.GetPlayPanelButtonsUnlocked(), buttonUnlockRequirement]);
        SetSatisfied();
        var completion = new Deferred();
        // Resolves even if storing the list fails, so that a failure doesn't hold up whoever waits
        // for this step.
        unlocking.Always(() => completion.Resolve());
        return completion;
    }
}
