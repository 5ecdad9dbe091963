using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementViewPlayPanelUnlockDescriptor : BaseTutorialRequirementDescriptor
{
    [Authored] public string buttonUnlockRequirement = "QuickPlay";
}

/// <summary>The player has to see how a way to play unlocks.</summary>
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

    public override void UpdateSatisfaction() => SetSatisfied(profileAttributes.GetPlayPanelButtonsUnlocked().Contains(buttonUnlockRequirement));

    protected override IPromise DoSatisfy()
    {
        var unlocked = profileAttributes.SetPlayPanelButtonsUnlocked([.. profileAttributes.GetPlayPanelButtonsUnlocked(), buttonUnlockRequirement]);
        SetSatisfied();
        var settled = new Deferred();
        unlocked.Always(() => settled.Resolve());
        return settled;
    }
}
