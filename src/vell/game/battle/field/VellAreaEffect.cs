namespace Vell.Game.Battle;

/// <summary>An effect zone: a part of the battle line that affects the fighters that stand there, for a limited time.</summary>
public sealed class VellAreaEffect : VantrelInitializableBehaviour
{
    /// <summary>Where a zone lies, relative to the side that creates it.</summary>
    public enum EffectZones
    {
        SelfHome = 0,
        Center = 1,
        OpponentHome = 2,
    }

    [Authored] internal VellStatFormula _durationInSeconds = new();
    [Authored] internal VellEffectTrigger? _effectTrigger;

    /// <summary>The seconds that remain.</summary>
    float _duration;
    AlienStats _stats = null!;

    /// <summary>The stats of the alien that created the zone.</summary>
    public AlienStats Stats => _stats;

    /// <summary>Returns the damage to a fighter that stands in the zone for its whole duration.</summary>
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
            var positions = side == Side.Left ? zoneManager.LeftZones : zoneManager.RightZones;
            effect.Transform.LocalPosition = positions[(int)zone];
            return effect;
        }
    }
}
