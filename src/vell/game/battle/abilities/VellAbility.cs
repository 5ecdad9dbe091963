using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Battle;

/// <summary>
/// One use of an ability. Its responder objects run in parallel until the ability is stopped. That also stops everything they have started, even
/// a fighter's run that a step is waiting for. The scripting of a battle may have this component at its root to use the same steps. It then acts
/// for the enemy's side and has no stats, so its formulas may only have a base value.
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

    /// <summary>The index among the alien's abilities, or -1 for the ability that the alien uses when it enters.</summary>
    public int Number { get; internal set; }
    public int ChargeAmount { get; private set; }
    public IAlienBase AlienBase { get; private set; } = null!;

    /// <summary>The stats of the alien that uses the ability. All its formulas use them.</summary>
    public AlienStats Stats { get; private set; } = null!;
    public Side Side { get; private set; }

    /// <summary>How many seconds the computer needs to charge the ability.</summary>
    public float EnemyAbilityChargeSpeed { get; private set; }
    public Sprite? AbilitySprite { get; private set; }

    /// <summary>Starts the ability. The promise resolves when it is stopped.</summary>
    public void RunAbility(Deferred resolveWhenFinish)
    {
        _resolveWhenFinish = resolveWhenFinish;
        Ability();
    }

    /// <summary>Runs the responder objects. The components on each of them run one after the other.</summary>
    public void Ability()
    {
        OnStart?.Invoke();
        foreach (var responder in Responders) segHelper.EmitResponse(responder, responderExtras: null, queueSegmentExtras: null, concurrently: false);
    }

    /// <summary>Ends the ability: resolves its promise at once and destroys its object. Further calls do nothing.</summary>
    public void Stop()
    {
        if (_flaggedToDestroy) return;
        _flaggedToDestroy = true;
        _resolveWhenFinish?.Resolve();
        Object.Destroy();
    }

    /// <summary>Interrupts the ability. The steps that would bring its fighter home won't run any more, so the fighter is sent home here.</summary>
    public void Interrupt()
    {
        // Comes first, because stopping the ability may start the next one.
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
