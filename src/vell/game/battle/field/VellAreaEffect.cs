namespace Vell.Game.Battle;

/// <summary>A part of the battle line that does something to whoever stands there, until its time is over.</summary>
public sealed class VellAreaEffect : VantrelInitializableBehaviour
{
    /// <summary>As its maker sees it.</summary>
    public enum EffectZones
    {
        SelfHome = 0,
        Center = 1,
        OpponentHome = 2,
    }

    [Authored] internal VellStatFormula _durationInSeconds = new();
    [Authored] internal VellEffectTrigger? _effectTrigger;
    float _duration;
    AlienStats _stats = null!;

    /// <summary>Those of the alien that made the zone.</summary>
    public AlienStats Stats => _stats;

    /// <summary>What it does to somebody who stands in it from beginning to end.</summary>
    public int GetDamage(AlienStats stats) => _effectTrigger is { _onTick: true } trigger && Get<VellAreaEffectDamage>() is { } damage
        ? damage._damageAmount.GetInt(stats) * (int)(_durationInSeconds.GetFloat(stats) / trigger._tickDuration) : 0;

    public void End() => Object.Destroy();

    protected override void Initialized() => _duration = _durationInSeconds.GetFloat(_stats);

    protected override void Frame()
    {
        _duration -= World.Time.Delta;
        if (_duration < 0) End();
    }

    public sealed class Factory(Instantiator instantiator, EffectZoneManager zoneManager)
    {
        public VellAreaEffect Create(EffectZones zone, Side side, SceneObject template, AlienStats stats)
        {
            var effect = instantiator.Copy<VellAreaEffect>(template);
            effect._stats = stats;
            effect.Transform.SetParent(zoneManager.EffectsContrainer);
            var places = side == Side.Left ? zoneManager.LeftZones : zoneManager.RightZones;
            effect.Transform.LocalPosition = places[(int)zone];
            return effect;
        }
    }
}
