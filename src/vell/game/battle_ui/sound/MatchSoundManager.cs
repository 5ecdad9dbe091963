using System.Collections;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>The battle's sounds and music. Without an audio player, as in simulated battles, it is silent.</summary>
public sealed class MatchSoundManager : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/BattleSounds";

    /// <summary>In decibels. Keeps the sounds of the board quieter than those of the battlefield.</summary>
    const float PassiveVolume = -5;

    /// <summary>In decibels. Turns the music down while the alarm for low health is heard.</summary>
    const float MusicVolumeWithAlarm = -6;

    /// <summary>How much the pitch of swaps varies, because a long drag plays many of them in a row.</summary>
    const float SwapPitchVariation = .05f;

    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;
    [InjectOptional] readonly AudioPlayer? audioPlayer;
    [InjectOptional] readonly BoardSounds? boardSounds;

    [Authored] public List<TileIDAudioClipPair> matchResolveSoundsByTile = [];
    [Authored] public List<AudioGroupSets> AudioGroupPairs = [];
    [Authored] public AudioClip? match3Clip, match4Clip, match5Clip, tileSwapClip;
    [Authored] public AudioClip? transformClip, doorOpenClip, doorCloseClip, timerBeepClip, timerBeepClip2;
    [Authored] public AudioClip? techniqueReadyLoop, techniqueUseClip, playerWinClip, playerLoseClip, noTeamWinClip;
    [Authored] public AudioClip? knockbackFailClip, knockbackSuccessClip;
    [Authored] public AudioClip? rushForwardClip, rushForwardClipHard, rushBackClip, rushBackClipHard;
    [Authored] public AudioClip? gaugeFilled, matchScoreIncreaseClip, hpAlarm, normalEnemyIntro, bossEnemyIntro;
    [Authored] public WeakAssetReference weakDefeatMusic = new(), weakVictoryMusic = new(), weakBoostMusic = new(), weakVsMusic = new();
    [Authored] public WeakAssetReference weakResultMusic = new();

    readonly LensManager<Lens> readyTechniques = new();
    Lens? readySound;
    IMusicTrackData? musicTrackData;

    public void PlayTransform() => Play(transformClip, CVXAudioClipType.Gameplay);
    public void RushForward() => Play(rushForwardClip, CVXAudioClipType.Gameplay, .5f);
    public void RushForwardHard() => Play(rushForwardClipHard, CVXAudioClipType.Gameplay, .5f);
    public void RushBack() => Play(rushBackClip, CVXAudioClipType.Gameplay, .5f);
    public void RushBackHard() => Play(rushBackClipHard, CVXAudioClipType.Gameplay, .5f);
    public void GaugeFilled() => Play(gaugeFilled, CVXAudioClipType.Gameplay, .5f);
    public void PlayMetalDoorOpen() => Play(doorOpenClip, CVXAudioClipType.GameplayPassive);
    public void PlayMetalDoorClose() => Play(doorCloseClip, CVXAudioClipType.GameplayPassive);
    public void PlayTimerBeep() => Play(timerBeepClip, CVXAudioClipType.GameplayPassive);
    public void PlayTimerBeep2() => Play(timerBeepClip2, CVXAudioClipType.GameplayPassive);
    public void PlayKnockbackFail() => Play(knockbackFailClip, CVXAudioClipType.GameplayPassive);
    public void PlayKnockbackSuccess() => Play(knockbackSuccessClip, CVXAudioClipType.Gameplay);
    public void PlayMatchScoreIncrease() => Play(matchScoreIncreaseClip, CVXAudioClipType.Gameplay);
    public void PlayUseTechniqueClip() => Play(techniqueUseClip, CVXAudioClipType.Gameplay);
    public void PlayNormalEnemyIntro() => Play(normalEnemyIntro, CVXAudioClipType.Gameplay);
    public void PlayBossEnemyIntro() => audioPlayer?.PlayStinger(bossEnemyIntro, CVXAudioClipType.Gameplay);

    /// <summary>Plays the alarm for low health until the returned lens finishes, with the music turned down.</summary>
    public Lens CreateLowHpLoop()
    {
        if (audioPlayer == null) return new();
        var loop = audioPlayer.PlayLoopingClip(hpAlarm, CVXAudioClipType.GameplayPassive, .4f);
        var volumeLens = audioPlayer.RequestBackgroudMusicVolLens();
        volumeLens.Value = MusicVolumeWithAlarm;
        loop.Always(volumeLens.Finish);
        return loop;
    }

    /// <summary>Plays the sound of a charged ability until the returned lens finishes. Several lenses share one sound.</summary>
    public Lens CreateTechniqueReadyLoop()
    {
        var lens = readyTechniques.CreateLens();
        lens.Always(UpdateReadySound);
        UpdateReadySound();
        return lens;
    }

    /// <summary>Plays the sound of the hit that decides the battle. Calm music replaces that of the battle.</summary>
    public void PlayEnd(EncounterOutcome outcome)
    {
        var clip = outcome switch
        {
            EncounterOutcome.win => playerWinClip,
            EncounterOutcome.loss => playerLoseClip,
            _ => noTeamWinClip,
        };
        audioPlayer?.PlayStinger(clip, CVXAudioClipType.Stinger);
        PlayResultMusic();
    }

    /// <summary>Plays the battle's own music or, if it has none, that of its battlefield.</summary>
    public void PlayBackgroundMusic()
    {
        Initialize();
        if (musicTrackData != null) PlayMusic(musicTrackData, looping: true);
    }

    public void PlayVictoryMusic() => PlayMusic(weakVictoryMusic, looping: false);
    public void PlayDefeatMusic() => PlayMusic(weakDefeatMusic, looping: false);
    public void PlayResultMusic() => PlayMusic(weakResultMusic, looping: true);

    /// <summary>Plays the music for the opponents' entrance. The music of the battle starts after it.</summary>
    public void PlayVSMusic() => PlayInterlude(weakVsMusic, lens: new());

    /// <inheritdoc cref="AudioPlayer.AnnounceInterlude"/>
    public Lens? AnnounceTheme(ICharacterBase character) =>
        character.CharacterBackgroundMusicWeakReference.HasAssetPath ? audioPlayer?.AnnounceInterlude() : null;

    /// <summary>Plays a character's own music until the returned lens finishes.</summary>
    public Lens PlayTheme(ICharacterBase character)
    {
        var lens = new Lens();
        PlayInterlude(character.CharacterBackgroundMusicWeakReference, lens);
        return lens;
    }

    /// <summary>Plays the music of a match in the arena.</summary>
    public void PlayLaunchMusic() => PlayMusic(weakBoostMusic, looping: true);

    /// <summary>Plays a random sound of the group, or nothing if the group is unknown.</summary>
    public void PlayFromClipGroupID(AudioGroupID groupID, CVXAudioClipType type)
    {
        if (AudioGroupPairs.Find(set => set.groupID == groupID) is { possibleAudioClips: { Count: > 0 } clips })
            Play(clips[World.Random.Range(0, clips.Count)], type);
    }

    protected override void Initialized()
    {
        if (audioPlayer == null) return;
        gridInfo.GridEvents.OnMatchHandler += PlayMatch;
        gridInfo.GridEvents.OnTileMovedHandler += _ => audioPlayer.PlayVaried(tileSwapClip, CVXAudioClipType.GameplayPassive, volume: 1, SwapPitchVariation);
        audioPlayer.SetPassiveVolume(PassiveVolume);
        musicTrackData = encounterInstance.EncounterScripting?.MusicOverride ?? ChooseTrack(encounterInstance.EncounterEnvironment);
    }

    IMusicTrackData? ChooseTrack(IEncounterEnvironment? environment) =>
        environment?.BackgroundMusicWeakReferences is { Count: > 0 } tracks ? tracks[World.Random.Range(0, tracks.Count)] : null;

    void PlayMatch(IReadOnlyList<Cell> cells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> kinds)
    {
        int largest = 0;
        foreach (var tiles in kinds.Values) largest = Math.Max(largest, tiles.Count);
        var clip = largest < 4 ? match3Clip : largest == 4 ? match4Clip : match5Clip;
        // Each match of a cascade has a higher pitch than the one before.
        Play(clip, CVXAudioClipType.GameplayPassive, pitch: boardSounds?.MatchPitch ?? 1);
        foreach (var kind in kinds.Keys)
            if (matchResolveSoundsByTile.Find(pair => pair.tileID == kind) is { } pair) Play(pair.audioClip, CVXAudioClipType.Gameplay, pair.vol);
    }

    void PlayMusic(WeakAssetReference loop, bool looping) => PlayMusic(new MusicTrackData(new(), loop), looping);

    void PlayMusic(IMusicTrackData track, bool looping)
    {
        if (audioPlayer != null) StartRoutine(LoadAndPlay(track, looping));
    }

    /// <summary>Plays music in place of that of the battle, at most until the lens finishes.</summary>
    void PlayInterlude(IWeakAssetReference music, Lens lens)
    {
        if (audioPlayer != null) StartRoutine(LoadAndPlay(music, lens));
    }

    IEnumerator LoadAndPlay(IWeakAssetReference music, Lens lens)
    {
        if (StartLoading(music) is not { } request) yield break;
        yield return request;
        if (!lens.IsFinished && request.Asset is AudioClip clip) lens.Always(audioPlayer!.PlayInterlude(clip).Finish);
    }

    void UpdateReadySound()
    {
        if (!readyTechniques.AnyLensesExist()) LensUtilities.FlushLens(ref readySound);
        else if (readySound.IsNullOrFinished()) readySound = audioPlayer?.PlayLoopingClip(techniqueReadyLoop, CVXAudioClipType.Gameplay, .5f);
    }

    IEnumerator LoadAndPlay(IMusicTrackData track, bool looping)
    {
        var intro = StartLoading(track.IntroClip);
        var loop = StartLoading(track.LoopClip);
        if (intro != null) yield return intro;
        if (loop != null) yield return loop;
        audioPlayer!.PlayMusic(intro?.Asset as AudioClip, loop?.Asset as AudioClip, looping);
    }

    AssetAsyncLoadRequest? StartLoading(IWeakAssetReference clip) =>
        clip.HasAssetPath ? assetRetrievalService.LoadAssetFromWeakReferenceAsync<AudioClip>(clip) : null;

    void Play(AudioClip? clip, CVXAudioClipType group, float volume = 1, float pitch = 1)
    {
        if (clip != null) audioPlayer?.PlayClip(clip, group, volume, pitch);
    }
}
