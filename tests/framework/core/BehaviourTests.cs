/*
 * Pins down when a behaviour gets its initialisation and enable callbacks. A recorder logs both,
 * while the test steps frames, toggles Enabled or initialises a hierarchy by hand.
 */
using Kestra.Vantrel;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class BehaviourTests
{
    [Fact]
    public void A_behaviour_reports_being_enabled_only_after_its_initialisation()
    {
        using var test = new TestWorld();
        var recorder = test.Add<Recorder>();
        test.Step();
        Assert.Equal(["initialized", "enabled"], recorder.Log);

        recorder.Enabled = false;
        // Enabling again is logged at once, without another Step, and doesn't repeat the
        // initialisation.
        recorder.Enabled = true;
        Assert.Equal(["initialized", "enabled", "enabled"], recorder.Log);

        // Initialised by code before its first frame, while it is still inactive.
        var parent = test.Scene.Create("parent");
        parent.SetActive(false);
        var earlyRecorder = parent.CreateChild("child").Add<Recorder>();
        parent.InitializeChildren(includeInactive: false);
        // The child counts as inactive because its parent is, so the first call skipped it.
        Assert.Empty(earlyRecorder.Log);
        parent.InitializeChildren(includeInactive: true);
        parent.SetActive(true);
        test.Step();
        Assert.Equal(["initialized", "enabled"], earlyRecorder.Log);
    }

    sealed class Recorder : VantrelInitializableBehaviour
    {
        public readonly List<string> Log = [];

        protected override void Initialized()
        {
            // Public methods call this first, too. During the initialisation, it must do nothing.
            Initialize();
            // If the nested call above ran the initialisation again, this entry would appear twice
            // or the calls would never end.
            Log.Add("initialized");
        }

        protected override void InitializedThenEnabled() => Log.Add("enabled");
    }
}
