/*
 * Plays through the authored tutorial on a test profile and checks which beg is active after each
 * bout or purchase. StartTutorial binds what the tutorial needs and starts the tracker. A test
 * then changes the profile's map progress or fires a signal, and steps the profile so that the
 * tracker can react. Progress is checked in both directions: finished steps are sent as changes,
 * and stored steps are passed over at the start.
 */
using Vell.Framework.SaveLoad;
using Vell.Game.Shop;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.Tutorial;

/// <summary>Tests the tutorial as authored in the content. A "beg" is what the tutorial currently asks the player to do.</summary>
public class TutorialRequirementTests
{
    /// <summary>
    /// Node ids are made of the planet and a suffix, so the third bout is
    /// "MapTrainingModeZone01Encounter03".
    /// </summary>
    const string Galaxy = "MapTrainingMode", Planet = "MapTrainingModeZone01";

    [Fact]
    public void The_tutorial_leads_from_the_first_bout_to_the_play_tab_and_stores_each_step()
    {
        using var profile = new TestProfile();
        var tracker = StartTutorial(profile);
        Assert.Equal("SceneBattle", tracker.GetActiveBeg<TutorialBegNavigateToScene>()!.Scene.AssetName);
        Assert.Equal(Planet + "Encounter01", tracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>()!.NodeId);

        // The step of opening a crystal is skipped, because the player has none.
        WinBout(1);
        Assert.Equal(3, tracker.GetActiveBeg<TutorialBegEquipNumAliens>()!.NumberOfAliensToEquip);
        WinBout(2);
        Assert.Equal(Planet + "Encounter03", tracker.GetActiveBeg<TutorialBegCompleteWorldMapEncounter>()!.NodeId);
        WinBout(3);
        Assert.Equal("free_sample", tracker.GetActiveBeg<TutorialBegShopPurchase>()!.ProductId);
        // Stands in for a real purchase: the signal with the product's id is enough to complete
        // the step.
        profile.Container.Signals.Fire(new VirtualPurchaseCompleteSignal("free_sample"));
        profile.Step();
        Assert.NotNull(tracker.GetActiveBeg<TutorialBegIdleBeg>());
        // The player plays on without guidance until the fifth bout is won.
        WinBout(5);
        Assert.Equal("Play", tracker.GetActiveBeg<TutorialBegNavigateToMenuTab>()!.Tab.AssetName);
        // Only the last change is checked, because it holds the flags of all steps so far,
        // including that of the skipped crystal step.
        Assert.Contains("{'first_bout':true,'first_crystal':true,'second_bout':true,'third_bout':true,'shop_visit':true,'on_your_own':true}",
            profile.TakeSentChanges()[^1]);

        // Marks the node of a bout as complete without playing it, and creates its save first if
        // there is none. The step afterwards is needed for the tracker to notice. Bouts needn't be
        // won in sequence: the test goes from the third to the fifth.
        void WinBout(int number)
        {
            string node = $"{Planet}Encounter0{number}";
            var map = profile.Maps.GetOrCreateMapProgress(Galaxy)!;
            (map.GetExistingNodeSave(Planet, node) ?? map.CreateNodeSave(Planet, node)).SetState(WorldMapNodeState.Complete);
            profile.Step();
        }
    }

    [Fact]
    public void Tutorial_steps_that_are_stored_in_the_profile_are_not_repeated()
    {
        using var profile = new TestProfile("""{ "customDataStore": { "tutorial_main": { "first_bout": true, "first_crystal": true, "second_bout": true, "third_bout": true } } }""");
        Assert.NotNull(StartTutorial(profile).GetActiveBeg<TutorialBegShopPurchase>());
        // Passing over stored steps must not send them to the profile again.
        Assert.Empty(profile.TakeSentChanges());
    }

    /// <summary>
    /// The bindings must be in place before the tracker is resolved, and the tracker has to be
    /// initialized by hand here.
    /// </summary>
    static TutorialTracker StartTutorial(TestProfile profile)
    {
        profile.Container.Bind<VellNavigablePanelDatabase>().Single();
        // Only needed for skipping the step of opening a crystal.
        profile.Container.Bind<IDeferredSave>().ToInstance(null!);
        profile.Container.Bind<VellPurchaseDatabase>().Single();
        profile.Container.Signals.Declare<VirtualPurchaseCompleteSignal>();
        // Makes the installer supply the authored phases, so no phase generator is bound here.
        const bool HasPhases = true;
        profile.Container.Install<VellTutorialInstaller>(HasPhases);
        var tracker = profile.Get<TutorialTracker>();
        tracker.Initialize();
        return tracker;
    }
}
