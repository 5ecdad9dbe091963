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
        container.Bind<UISoundManager>().ToMethod(_ => container.Instantiator.Copy<UISoundManager>(UISoundManager.Template)).Single();
        sounds = container.Resolve<UISoundManager>();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Every_menu_sound_except_TimerBeep_has_a_clip()
    {
        var soundsWithoutClip = Enum.GetValues<UISoundManager.MenuAudio>().Where(name => sounds.GetAudioClip(name)?.audioClip == null);

        Assert.Equal([UISoundManager.MenuAudio.TimerBeep], soundsWithoutClip);
        sounds.PlayMenuSound(UISoundManager.MenuAudio.TimerBeep);
        sounds.PlayLoopingMenuSound(UISoundManager.MenuAudio.TimerBeep).Finish();
        Assert.Empty(PlayingClips);
        sounds.PlayMenuSound(UISoundManager.MenuAudio.LootChestReady);
        Assert.Equal([("audio/effects/loot_ready", .4f)], test.World.Sound.Voices.Select(voice => (voice.Clip.Name, voice.Volume)));
    }

    [Fact]
    public void Buttons_and_toggles_make_their_sound_only_while_they_are_enabled()
    {
        var button = Make<ButtonPlayUIAudioEffect, Button>(effect => effect.menuAudio = UISoundManager.MenuAudio.Sell);
        var toggle = Make<TogglePlayUIAudioEffect, Toggle>(effect => effect.menuAudio = UISoundManager.MenuAudio.SortToggle);

        button.Click();
        toggle.IsOn = true;
        toggle.IsOn = false;
        Assert.Equal(["audio/effects/sell", "audio/effects/sort_toggle", "audio/effects/sort_toggle"], PlayingClips);

        button.Interactable = false;
        button.Click();
        button.Interactable = true;
        button.Get<ButtonPlayUIAudioEffect>()!.Enabled = false;
        button.Click();
        Assert.Equal(3, PlayingClips.Count());
    }

    [Fact]
    public void A_tap_sounds_even_if_it_destroys_its_button_and_sounds_different_on_a_disabled_one()
    {
        var button = Make<TapSound, Button>(tap => tap.menuAudio = UISoundManager.MenuAudio.Sell);
        button.OnClick += button.Object.Destroy;
        button.PointerClicked(new(0));
        var disabledButton = Make<TapSound, Button>(_ => { });
        disabledButton.Interactable = false;
        disabledButton.PointerClicked(new(0));

        Assert.Equal(["audio/effects/sell", "audio/effects/button_negative"], PlayingClips);
    }

    [Fact]
    public void A_looping_sound_lasts_as_long_as_its_object_is_enabled()
    {
        var effect = Make<OnEnablePlayUISoundEffect, OnEnablePlayUISoundEffect>(
            effect => (effect.menuAudio, effect.loop) = (UISoundManager.MenuAudio.RewardEnergyBeamLoop, true));
        effect.PlayLoopingSoundEffect();
        test.RunSeconds(5);
        Assert.Single(PlayingClips);

        effect.Object.SetActive(false);
        Assert.Empty(PlayingClips);
        effect.Object.SetActive(true);
        Assert.Single(PlayingClips);
    }

    [Fact]
    public void The_sounds_of_a_list_are_played_in_turn()
    {
        var clips = Enumerable.Range(0, 3).Select(i => new AudioClip($"{i}", new float[9], 1)).ToList();
        var responder = Make<OnActionPlaySoundEffectFromList, OnActionPlaySoundEffectFromList>(
            responder => (responder._clips, responder._playMode) = (clips, OnActionPlaySoundEffectFromList.PlayMode.Sequence));

        for (int i = 0; i < 5; i++) responder.DispatchEvent(null);

        Assert.Equal(["0", "1", "2", "0", "1"], PlayingClips);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_music_track_is_loaded_and_starts_by_itself_only_if_it_is_set_to(bool autoStart)
    {
        var music = new MusicTrackScriptable { IntroClip = Reference("menu_intro"), LoopClip = Reference("menu_loop") };
        var track = Make<MusicTrack, MusicTrack>(track => (track.music, track._autoStart) = (music, autoStart));
        test.Step(4);

        Assert.Equal("audio/music/menu_loop", track._loopClip!.Name);
        Assert.Equal(autoStart ? ["audio/music/menu_intro", "audio/music/menu_loop"] : [], PlayingClips);
    }

    IEnumerable<string> PlayingClips => test.World.Sound.Voices.Where(voice => voice.IsAlive).Select(voice => voice.Clip.Name);

    static WeakAssetReference Reference(string name) => new($"Resources/audio/music/{name}.ogg");

    /// <summary>Creates an effect and the component that it listens to on one object, in the way in which templates are copied.</summary>
    TComponent Make<TEffect, TComponent>(Action<TEffect> prepare) where TEffect : Component, new() where TComponent : Component, new()
    {
        var template = new SceneObject("Template", isRect: true);
        if (typeof(TEffect) != typeof(TComponent)) template.Add<TComponent>();
        template.Add(prepare);
        return test.Scene.Container.Instantiator.Copy<TComponent>(template);
    }

    sealed class BuiltInAssets(Resources resources) : IAssetRetrievalService
    {
        public T? LoadAssetFromWeakReference<T>(IWeakAssetReference assetRef) where T : class => resources.TryLoad<T>(PathOf(assetRef));

        public AssetAsyncLoadRequest LoadAssetFromWeakReferenceAsync<T>(IWeakAssetReference assetRef) where T : class =>
            new(resources.LoadAsync<T>(PathOf(assetRef)));

        static string PathOf(IWeakAssetReference assetRef) => Path.ChangeExtension(assetRef.AbsoluteAssetPath["Resources/".Length..], null);
    }
}
