using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>
/// One use of an ability: its responder objects play, side by side, until something stops it. All that they started stops with it, also a
/// fighter's run that one of them waits for. The scripting of a bout may have one at its root to use the same steps; nobody's stats stand behind
/// it, so formulas there have a base value only.
/// </summary>
public sealed class VellAbility : VantrelInitializableBehaviour
{
    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;

    [Authored] public List<AbilityTag> AbilityTags = [];
    [Authored] public List<SceneObject> Responders = [];
    Deferred? _resolveWhenFinish;
    bool _flaggedToDestroy;

    public event Action? OnStart;

    /// <summary>The name of the ability's asset.</summary>
    public string Id { get; private set; } = "";

    /// <summary>Its place among the alien's abilities, from 0; -1: what it does when it enters.</summary>
    public int Number { get; internal set; }
    public int ChargeAmount { get; private set; }
    public IAlienBase AlienBase { get; private set; } = null!;

    /// <summary>Those of the alien that uses it; everything it does is reckoned with them.</summary>
    public AlienStats Stats { get; private set; } = null!;
    public Side Side { get; private set; }

    /// <summary>Seconds that the computer needs to charge it.</summary>
    public float EnemyAbilityChargeSpeed { get; private set; }
    public Sprite? AbilitySprite { get; private set; }

    /// <summary>Starts it; the promise resolves when it is stopped.</summary>
    public void RunAbility(Deferred resolveWhenFinish)
    {
        _resolveWhenFinish = resolveWhenFinish;
        Ability();
    }

    public void Ability()
    {
        OnStart?.Invoke();
        foreach (var responder in Responders) segHelper.EmitResponse(responder, null, null, concurrently: false);
    }

    /// <summary>Resolves what waits for its end, at once, and takes it away; the second call does nothing.</summary>
    public void Stop()
    {
        if (_flaggedToDestroy) return;
        _flaggedToDestroy = true;
        _resolveWhenFinish?.Resolve();
        Object.Destroy();
    }

    /// <summary>Stops it in the middle. Nothing of it brings its fighter home any more, so that one goes by itself.</summary>
    public void Interrupt()
    {
        // First: the end may start the next ability.
        combatSystem.GetCharacterControllerForSide(Side).CancelAttack();
        Stop();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public VellAbility Create(VellAbilityScriptable asset, AlienInstanceRecipe recipe, Side side, int tier)
        {
            var ability = instantiator.Copy<VellAbility>(((SceneObject?)asset.AbilityLogic)!);
            ability.Id = asset.AssetName;
            ability.AlienBase = recipe.Representation.AlienBase;
            ability.Stats = recipe.Stats;
            ability.ChargeAmount = asset.GetChargeAmountForTier(tier);
            ability.Side = side;
            ability.EnemyAbilityChargeSpeed = asset.GetEnemyChargeRateForTier(tier);
            ability.AbilitySprite = asset.Visual;
            return ability;
        }
    }
}
