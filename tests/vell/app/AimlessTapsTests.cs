using Kestra.Vantrel.Util.Lenses;
using Vell.App.Debug;
using Vell.Game.Online;
using Vell.Game.Services;
using Vell.Server.Testing;

namespace Vell.Tests.App;

/// <summary>Taps on random places of the reward screens with two fingers, presses Escape at random moments, and closes each screen midway.</summary>
public sealed class AimlessTapsTests : IDisposable
{
    const int Width = 562, Height = 1101;

    readonly TestWorld test = new();
    readonly FingerTracker fingers = new();
    readonly InputState input = new();

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData("Reward")]
    [InlineData("Reward coins")]
    [InlineData("Offers")]
    [InlineData("Gifts")]
    [InlineData("Purchase")]
    [InlineData("Info pages")]
    [InlineData("Advertisement 1")]
    [InlineData("Crystal opening")]
    [InlineData("Battle result")]
    public void Random_taps_on_a_reward_screen_cause_no_error_and_leave_no_sound_muted(string name)
    {
        var world = test.World;
        world.Screen = new(Width, Height);
        world.Container.Bind<ServerAddress>().ToInstance(TestServer.Shared.Address);
        world.Scenes.Register(Gallery.Scene);
        var scene = world.Scenes.Load(Gallery.SceneName);
        var gallery = scene.Find<Gallery>()!;
        var page = Gallery.Pages.Single(page => page.Name == name);
        var random = new Random(7);
        for (int visit = 0; visit < 4; visit++)
        {
            gallery.Open(page);
            // Starts what the page demonstrates, such as a reward screen.
            page.Interact(gallery.Current!);
            // A minute, and a little longer each time, so that the visits end at different moments of the animations.
            for (int frame = 0; frame < 1800 + visit * 37; frame++)
            {
                if (random.Next(4) == 0) Tap(random);
                if (random.Next(200) == 0) input.KeysPressed.Add(Key.Escape);
                Step();
                if (gallery.Current == null) gallery.Open(page);
            }
            gallery.Close();
            // Closes an advertisement that may still be open.
            input.KeysPressed.Add(Key.Escape);
            for (int frame = 0; frame < 60; frame++) Step();
            // Each lens is a request of some screen to lower the music or to mute all sounds.
            var sound = scene.Container.Resolve<AudioPlayer>();
            Assert.False(sound.MusicBackgroundVolLensManager.AnyLensesExist() || sound.MuteAllLensManager.AnyLensesExist());
        }
    }

    void Tap(Random random)
    {
        int finger = random.Next(2);
        var position = new Vector2(random.Next(Width), random.Next(Height));
        fingers.Down(finger, position);
        // Sometimes the finger stays down until its next tap.
        if (random.Next(3) > 0) fingers.Up(finger, position);
    }

    void Step()
    {
        fingers.Fill(input.Touches);
        test.World.Frame(1 / 30d, input);
        input.KeysPressed.Clear();
    }
}
