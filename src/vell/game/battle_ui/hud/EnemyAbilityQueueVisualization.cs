using System.Collections;
using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>
/// The icon of an ability that the enemy is charging. It fills up, and disappears with a burst when the ability is used or dropped.
/// </summary>
public sealed class EnemyAbilityQueueVisualization : VantrelInitializableBehaviour
{
    internal const string ChargingState = "EnemyAbilityQueueVisualizationLoop", EndedState = "EnemyAbilityQueueVisualizationEnd", IsCompleteParameter = "Complete";

    public readonly record struct Config(VellBasicAIAbilityItem abilityItem, Sprite? abilitySprite);

    [Authored] public Animator animator = null!;
    [Authored] public Image spriteImage = null!;

    [Inject] readonly Pool pool = null!;

    Config cachedConfig;
    Routine? completeAndDestroy;

    public void Configure(VellBasicAIAbilityItem item, Sprite? sprite)
    {
        cachedConfig = new(item, sprite);
        animator.SetBool(IsCompleteParameter, false);
        spriteImage.Sprite = sprite;
        item.OnCurrentPercent += UpdatePosition;
        UpdatePosition();
        item.Done(() => OnComplete(item));
    }

    /// <summary>Fills the icon as far as the ability is charged.</summary>
    public void UpdatePosition() => UpdatePosition(cachedConfig.abilityItem.CurrentPercent);

    public void OnComplete() => OnComplete(cachedConfig.abilityItem);

    void UpdatePosition(float percent) => animator.Play(ChargingState, normalizedTime: percent);

    void OnComplete(VellBasicAIAbilityItem item)
    {
        item.OnCurrentPercent -= UpdatePosition;
        // The battle may have been destroyed already, and the icon with it.
        if (this.IsAlive() && item == cachedConfig.abilityItem && completeAndDestroy == null) StartRoutine(ref completeAndDestroy, PlayEndAndDespawn());
    }

    IEnumerator PlayEndAndDespawn()
    {
        animator.SetBool(IsCompleteParameter, true);
        while (!animator.IsInState(EndedState) || animator.NormalizedTime() < 1) yield return null;
        completeAndDestroy = null;
        pool.Despawn(this);
    }

    public sealed class Pool : MemoryPool<Config, EnemyAbilityQueueVisualization>
    {
        protected override void Spawned(Config config, EnemyAbilityQueueVisualization item) =>
            item.Configure(config.abilityItem, config.abilitySprite);
    }
}
