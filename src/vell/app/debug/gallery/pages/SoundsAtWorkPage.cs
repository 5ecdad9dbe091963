/*
 * Gives each widget a different sound component, so that the ways of playing a sound can be
 * compared. Buttons and the first switch play a short sound; the other switches activate nodes
 * whose components work while they are active, such as a mixer snapshot or a planet's loop.
 * SoundMonitor reads the running voices in each frame and lists the latest. Nodes carry names made
 * from their texts, and Interact finds its widgets by them.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>Components that play sounds for widgets, loops that play while an object is active, and a mixer snapshot that dampens everything.</summary>
sealed class SoundsAtWorkPage : GalleryPage
{
    /// <summary>
    /// An entry such as "lagoon" selects the clip audio/effects/planet_lagoon_loop, names the
    /// loop's node and, after "Switch ", the toggle. A new entry therefore needs a clip with a
    /// matching name.
    /// </summary>
    static readonly string[] planets = ["canyon", "lagoon", "caldera", "iceshelf", "market", "garden", "veil", "circus"];

    public override string Name => "Sound components";

    public override void Build(TemplateNode page)
    {
        var clip = page.Resources.Load<AudioClip>("audio/effects/node_select");
        page.Child("Heard").At(42, 220, 1041, 220).Panel();
        var soundNames = page.Child("Names").At(82, 240, 961, 180).Paragraph("", TextStyles.Label);
        // Added to the label's own object, because the monitor looks for the label there.
        soundNames.Object.Add<SoundMonitor>();

        AddButton("Button sound", 0).Object.Add<ButtonPlayAudioEffect>(sound => sound._clip = clip);
        AddButton("Menu sound", 1).Object.Add<ButtonPlayUIAudioEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.AlienEquip);
        // The page's own source, which is handed to the player below and used by the "Own audio
        // source" button.
        var source = page.Add<AudioSource>();
        var effectPlayback = page.Add<SimpleSoundEffectPlayer>(effectPlayback => effectPlayback.audioSource = source);
        AddButton("Own audio source", 2).OnClick += () => effectPlayback.PlaySoundEffect(clip);
        var clipPlayback = page.Add<AudioClipPlayer>();
        AddButton("Battle sound", 3).OnClick += () => clipPlayback.PlayAudioClip(clip, CVXAudioClipType.Gameplay);
        page.Child("Panel").At(42, 840, 1041, 240).Panel();
        AddSwitch("Play a sound when switched", 860).Object.Add<TogglePlayUIAudioEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.SortToggle);

        // Inactive at first, so the snapshot's config applies only once the switch activates this
        // node.
        var pause = page.Child("Pause", active: false);
        pause.Add<MixerSnapshotConfig>(pause => (pause.priority, pause.snapshot) = (5, page.Resources.Load<AudioMixerSnapshot>("audio/MainMixer/Paused")));
        AddSwitch("Dampen sounds as in a pause", 970).OnChanged += pause.Object.SetActive;

        page.Child("Title").At(42, 1130, 1041, 80).Text("Background sounds of the planets", TextStyles.Section);
        page.Child("Panel").At(42, 1225, 1041, 560).Panel();
        for (int i = 0; i < planets.Length; i++)
        {
            // Fills two columns row by row. For i = 5 the column is 1 and the row is 2, so x = 574
            // and y = 1510.
            float x = 42 + i % 2 * 532, y = 1250 + i / 2 * 130;
            // One inactive node for each planet keeps the page silent when it opens, and lets
            // several loops play together.
            var loop = page.Child(planets[i], active: false);
            loop.Add<LoopingAudioConfig>(loop => (loop.audioClip, loop.audioMixerGroup, loop.vol) =
                (page.Resources.Load<AudioClip>($"audio/effects/planet_{planets[i]}_loop"), CVXAudioClipType.Menu, .7f));
            page.Child("Name").At(x + 44, y, 280, 92).Text(char.ToUpperInvariant(planets[i][0]) + planets[i][1..], TextStyles.Label, TextAlign.Left);
            page.Child("Switch " + planets[i]).At(x + 322, y, 156, 92).Toggle().OnChanged += loop.Object.SetActive;
        }

        // Two buttons share a row: index 3 lands at x = 574 and y = 650.
        Button AddButton(string name, int index) => page.Child(name).At(42 + index % 2 * 532, 480 + index / 2 * 170, 509, 140).Button(KitColor.Violet, name, size: 40);

        Toggle AddSwitch(string name, float y)
        {
            page.Child("Name").At(92, y, 800, 92).Text(name, TextStyles.Label, TextAlign.Left);
            return page.Child(name).At(888, y, 156, 92).Toggle();
        }
    }

    public override void Interact(SceneObject page)
    {
        // Starts a loop first and a short sound second, so that the monitor has more than one
        // voice to list.
        page.Transform.Find("Switch lagoon")!.Object.Get<Toggle>()!.IsOn = true;
        page.Transform.Find("Battle sound")!.Object.Get<Button>()!.Click();
    }

    /// <summary>Names the latest sounds that are playing now, with their mixer groups.</summary>
    sealed class SoundMonitor : Component
    {
        // -1, so that the first frame already shows "No sound is playing".
        int shownCount = -1;

        protected override void Frame()
        {
            var voices = World.Sound.Voices;
            // The text is built again only when the number of voices changes, which spares the
            // work in the frames between.
            if (voices.Count == shownCount) return;
            shownCount = voices.Count;
            // Three lines are shown at most. The clip's path is cut to its last part, so
            // "audio/effects/node_select" appears as "node_select", followed by the group.
            Get<Label>()!.Text = shownCount == 0 ? "No sound is playing" : string.Join("\n", voices.TakeLast(3).Select(static voice => $"{voice.Clip.Name.Split('/')[^1]}  ({voice.Group})"));
        }
    }
}
