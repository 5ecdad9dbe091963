/*
 * Checks which sounds the menu's components start, and when. The constructor binds the audio
 * services in the scene's container and resolves the sound manager from its template. CreateCopy
 * then builds an object with an effect and the control it listens to, the test operates the
 * control, and PlayingClips tells which voices are alive in the test world. Most checks run no
 * frame between the action and the result, so sounds started earlier in a test are still in the
 * list.
 */
using Vell.Game.Services;

namespace Vell.Tests.Services;

public sealed class UISoundTests : IDisposable
{
    readonly TestWorld test = new();
    readonly UISoundManager sounds;

    public UISoundTests()
    {
        var container = test.Scene.Container;
        container.Bind<IAssetRetrievalService>().ToInstance(new BuiltInAssets(test.World.Resources));
        container.Bind<AudioPlayer>().Single();
        // The manager is copied from its template through the container, and Single makes later
        // requests get this same copy.
        container.Bind<UISoundManager>().ToMethod(_ => container.Instantiator.Copy<UISoundManager>(UISoundManager.Template)).Single();
        sounds = container.Resolve<UISoundManager>();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Every_menu_sound_except_TimerBeep_has_a_clip()
    {
        // The comparison covers both a sound without settings and settings without a clip.
        var soundsWithoutClip = Enum.GetValues<UISoundManager.MenuAudio>().Where(name => sounds.GetAudioClip(name)?.audioClip == null);

        Assert.Equal([UISoundManager.MenuAudio.TimerBeep], soundsWithoutClip);
        // Playing the missing clip does nothing.
        sounds.PlayMenuSound(UISoundManager.MenuAudio.TimerBeep);
        // Even without a clip the caller gets something to finish, so it needs no special case.
        sounds.PlayLoopingMenuSound(UISoundManager.MenuAudio.TimerBeep).Finish();
        Assert.Empty(PlayingClips);
        sounds.PlayMenuSound(UISoundManager.MenuAudio.LootChestReady);
        // The volume belongs to the sound's settings.
        Assert.Equal([("audio/effects/loot_ready", .4f)], test.World.Sound.Voices.Select(voice => (voice.Clip.Name, voice.Volume)));
    }

    [Fact]
    public void Buttons_and_toggles_make_their_sound_only_while_they_are_enabled()
    {
        var button = CreateCopy<ButtonPlayUIAudioEffect, Button>(effect => effect.menuAudio = UISoundManager.MenuAudio.Sell);
        var toggle = CreateCopy<TogglePlayUIAudioEffect, Toggle>(effect => effect.menuAudio = UISoundManager.MenuAudio.SortToggle);

        button.Click();
        toggle.IsOn = true;
        toggle.IsOn = false;
        // The toggle sounds both when it is switched on and when it is switched off, hence two
        // entries.
        Assert.Equal(["audio/effects/sell", "audio/effects/sort_toggle", "audio/effects/sort_toggle"], PlayingClips);

        button.Interactable = false;
        button.Click();
        button.Interactable = true;
        button.Get<ButtonPlayUIAudioEffect>()!.Enabled = false;
        button.Click();
        // Still the three sounds from above: neither the click on the disabled button nor the one
        // with the disabled effect has added any.
        Assert.Equal(3, PlayingClips.Count());
    }

    [Fact]
    public void A_tap_sounds_even_if_it_destroys_its_button_and_sounds_different_on_a_disabled_one()
    {
        var button = CreateCopy<TapSound, Button>(tap => tap.menuAudio = UISoundManager.MenuAudio.Sell);
        // The button destroys its object during the click, and the sound must be started all the
        // same.
        button.OnClick += button.Object.Destroy;
        button.PointerClicked(new(id: 0));
        // No sound is chosen for this one. A disabled button plays the negative sound.
        var disabledButton = CreateCopy<TapSound, Button>(_ => { });
        disabledButton.Interactable = false;
        disabledButton.PointerClicked(new(id: 0));

        Assert.Equal(["audio/effects/sell", "audio/effects/button_negative"], PlayingClips);
    }

    [Fact]
    public void A_looping_sound_lasts_as_long_as_its_object_is_enabled()
    {
        var effect = CreateCopy<OnEnablePlayUISoundEffect, OnEnablePlayUISoundEffect>(
            effect => (effect.menuAudio, effect.loop) = (UISoundManager.MenuAudio.RewardEnergyBeamLoop, true));
        // Whether or not the loop already began when the copy was enabled, there must be one voice
        // after this call, not two.
        effect.PlayLoopingSoundEffect();
        test.RunSeconds(5);
        Assert.Single(PlayingClips);

        // The sound has to stop at once, as no frame runs before the check.
        effect.Object.SetActive(false);
        Assert.Empty(PlayingClips);
        effect.Object.SetActive(true);
        Assert.Single(PlayingClips);
    }

    [Fact]
    public void The_sounds_of_a_list_are_played_in_turn()
    {
        var clips = Enumerable.Range(0, 3).Select(i => new AudioClip($"{i}", new float[9], channels: 1)).ToList();
        var responder = CreateCopy<OnActionPlaySoundEffectFromList, OnActionPlaySoundEffectFromList>(
            responder => (responder._clips, responder._playMode) = (clips, OnActionPlaySoundEffectFromList.PlayMode.Sequence));

        // Five events for three clips: after "2" the sequence starts again at "0".
        for (int i = 0; i < 5; i++) responder.DispatchEvent(extras: null);

        Assert.Equal(["0", "1", "2", "0", "1"], PlayingClips);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_music_track_is_always_loaded_but_starts_by_itself_only_if_it_is_set_to(bool autoStart)
    {
        var music = new MusicTrackScriptable { IntroClip = CreateReference("menu_intro"), LoopClip = CreateReference("menu_loop") };
        var track = CreateCopy<MusicTrack, MusicTrack>(track => (track.music, track._autoStart) = (music, autoStart));
        // Loading is asynchronous and needs some frames.
        test.Step(4);

        // This holds for both values of autoStart. Only the voices below depend on it.
        Assert.Equal("audio/music/menu_loop", track._loopClip!.Name);
        Assert.Equal(autoStart ? ["audio/music/menu_intro", "audio/music/menu_loop"] : [], PlayingClips);
    }

    /// <summary>
    /// The query runs anew each time it is read, so it shows the state at that moment, in the order
    /// of the world's voices.
    /// </summary>
    IEnumerable<string> PlayingClips => test.World.Sound.Voices.Where(voice => voice.IsAlive).Select(voice => voice.Clip.Name);

    static WeakAssetReference CreateReference(string name) => new($"Resources/audio/music/{name}.ogg");

    /// <summary>Creates an effect and the component that it listens to on one object, in the way in which templates are copied.</summary>
    TComponent CreateCopy<TEffect, TComponent>(Action<TEffect> prepare) where TEffect : Component, new() where TComponent : Component, new()
    {
        var template = new SceneObject("Template", isRect: true);
        // If the effect is itself the wanted component, adding both would put it on the object
        // twice.
        if (typeof(TEffect) != typeof(TComponent)) template.Add<TComponent>();
        // The effect is set up on the template, before the copy exists, so the copy has its
        // settings from the start.
        template.Add(prepare);
        return test.Scene.Container.Instantiator.Copy<TComponent>(template);
    }

    sealed class BuiltInAssets(Resources resources) : IAssetRetrievalService
    {
        public T? LoadAssetFromWeakReference<T>(IWeakAssetReference assetRef) where T : class => resources.TryLoad<T>(GetPath(assetRef));

        public AssetAsyncLoadRequest LoadAssetFromWeakReferenceAsync<T>(IWeakAssetReference assetRef) where T : class =>
            new(resources.LoadAsync<T>(GetPath(assetRef)));

        /// <summary>
        /// Turns "Resources/audio/music/menu_loop.ogg" into "audio/music/menu_loop", the form in
        /// which resources are loaded. The path has to begin with "Resources/".
        /// </summary>
        static string GetPath(IWeakAssetReference assetRef) => Path.ChangeExtension(assetRef.AbsoluteAssetPath["Resources/".Length..], null);
    }
}
