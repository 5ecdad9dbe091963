namespace Vell.Game.Battle;

/// <summary>Knows where effect zones lie for each side: at home, in the middle, at the opponent's home.</summary>
public sealed class EffectZoneManager : VantrelInitializableBehaviour
{
    [Inject] readonly Battlefield _battlefield = null!;

    [Authored] internal Transform _effectsContrainer = null!;
    Vector3[] _leftZones = [], _rightZones = [];

    /// <summary>Holds all zones.</summary>
    public Transform EffectsContrainer => _effectsContrainer;

    /// <summary>By <see cref="VellAreaEffect.EffectZones"/>.</summary>
    public IReadOnlyList<Vector3> LeftZones
    {
        get
        {
            Initialize();
            return _leftZones;
        }
    }

    /// <inheritdoc cref="LeftZones"/>
    public IReadOnlyList<Vector3> RightZones
    {
        get
        {
            Initialize();
            return _rightZones;
        }
    }

    protected override void Initialized()
    {
        float home = _battlefield.BattleFieldLength / 2;
        _leftZones = [new(-home, 0, 0), default, new(home, 0, 0)];
        _rightZones = [new(home, 0, 0), default, new(-home, 0, 0)];
    }
}
