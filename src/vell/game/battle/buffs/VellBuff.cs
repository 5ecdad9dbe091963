using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;
using Vell.Game.Services;

namespace Vell.Game.Battle;

/// <summary>A temporary status of a fighter. The other components on the same object implement what it does.</summary>
public sealed class VellBuff : VantrelInitializableBehaviour
{
    const float HeightAboveFighter = 8;
    const float TextSize = .4f, EndVolume = .3f, LoopVolume = .1f;

    /// <summary>Most buffs start together with a blow that would drown their sound, so the sound is louder and comes later.</summary>
    const float StartVolume = .6f, StartDelay = .2f;

    [InjectOptional] readonly AudioPlayer? _audioPlayer;
    [Inject] readonly VellAbilityManager _abilityManager = null!;
    [Inject] readonly LocalizationHelper _localizationHelper = null!;

    [Authored] internal VellStatFormula _durationInSeconds = new();
    [Authored] internal AudioClip? _startAudioClip, _loopAudioClip, _endAudioClip;
    [Authored] internal float _startVolume = StartVolume;
    [Authored] internal bool displayText = true;
    [Authored] internal Color displayColor = new(0, 0, 1, 1);
    [Authored] internal string buffTextLocKey = "";
    Lens? loopLens;

    /// <summary>The seconds that remain.</summary>
    float _duration;
    AlienStats _stats = null!;
    VellCharacterBattleController characterController = null!;

    /// <summary>The stats of the alien that gave the buff.</summary>
    public AlienStats Stats => _stats;

    /// <summary>The fighter that has the buff.</summary>
    public VellCharacterBattleController CharacterController => characterController;

    public void End()
    {
        LensUtilities.FlushLens(ref loopLens);
        Play(_endAudioClip, EndVolume);
        foreach (var picture in Object.GetAllInChildren<BuffPicture>()) picture.FadeAway();
        Object.Destroy();
    }

    protected override void Initialized()
    {
        if (displayText)
        {
            string text = _localizationHelper.GetLocalizedString(buffTextLocKey, category: "combat");
            characterController.DisplayText(text, TextSize, displayColor, tintColor: displayColor.WithAlpha(0));
        }
        _duration = _durationInSeconds.GetFloat(_stats);
        StartRoutine(PlayStart());
        if (_loopAudioClip != null) loopLens = _audioPlayer?.PlayLoopingClip(_loopAudioClip, CVXAudioClipType.Gameplay, LoopVolume);
    }

    protected override void Frame()
    {
        _duration -= World.Time.Delta;
        if (_duration <= 0 && !_abilityManager.UseInfiniteAbilityDuration) End();
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref loopLens);

    IEnumerator PlayStart()
    {
        yield return new WaitSeconds(StartDelay);
        Play(_startAudioClip, _startVolume);
    }

    void Play(AudioClip? clip, float volume)
    {
        if (clip != null) _audioPlayer?.PlayClip(clip, CVXAudioClipType.Gameplay, volume);
    }

    public sealed class Factory(Instantiator instantiator, VellCombatSystem combatSystem)
    {
        /// <summary>Creates a buff for the side's active fighter.</summary>
        /// <param name="stats">The stats of the alien that gives the buff.</param>
        public VellBuff Create(Side side, AlienStats stats, SceneObject template)
        {
            var fighter = combatSystem.GetCharacterControllerForSide(side);
            var buff = instantiator.Copy<VellBuff>(template, fighter.Transform);
            buff.Transform.Position += new Vector3(0, HeightAboveFighter, 0);
            (buff._stats, buff.characterController) = (stats, fighter);
            return buff;
        }
    }
}
