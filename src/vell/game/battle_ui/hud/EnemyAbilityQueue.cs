/*
 * Adds an icon to a row for each ability item that the right side's AI queues, and shows two signs
 * for the state of that side's active fighter. Initialized subscribes to the AI, the character
 * manager and the HUD. Each icon follows its own item and goes back to the pool by itself, so no
 * list of icons is kept here. The signs depend on watchedFighter, which WatchFighter sets when the
 * right side switches characters.
 */
using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>Shows the abilities that the enemy is charging, and whether a buff slows or prevents that.</summary>
public sealed class EnemyAbilityQueue : VantrelInitializableBehaviour
{
    [Authored] public EnemyAbilityQueueVisualization enemyAbilityQueueVisualizationTemplate = null!;
    [Authored] public CanvasGroup canvasGroup = null!;

    /// <summary>Shown while the enemy charges more slowly.</summary>
    [Authored] public SceneObject chargeRateDecreaseParticle = null!;
    [Authored] public SceneObject silenceParticle = null!;

    [Inject] readonly BattleHUD battleHud = null!;
    [Inject] readonly VellCombatSystem vellCombatSystem = null!;
    [Inject] readonly EnemyAbilityQueueVisualization.Pool visualizationPool = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;

    Transform visulzationHolder = null!;

    /// <summary>The enemy's active alien, whose state is shown.</summary>
    VellCharacterBattleController? watchedFighter;

    protected override void Initialized()
    {
        // No fighter is watched yet, so both signs stay off until WatchFighter first calls
        // UpdateParticles.
        chargeRateDecreaseParticle.SetActive(false);
        silenceParticle.SetActive(false);
        vellCombatSystem.GetAIForSide(Side.Right)!.onAbilityItemAdded += OnAbilityItemAdded;
        characterBattleManager.OnCharacterSwitch += CharacterBattleManagerOnOnCharacterSwitch;
        visulzationHolder = enemyAbilityQueueVisualizationTemplate.Transform.Parent!;
        // The icon that was built with the controls becomes the first one in the pool, which hides it.
        visualizationPool.Despawn(enemyAbilityQueueVisualizationTemplate);
        battleHud.OnPiecesChange += BattleHudOnOnPiecesChange;
        BattleHudOnOnPiecesChange();
    }

    protected override void Destroyed()
    {
        // Without initialization nothing was subscribed, so there is nothing to undo.
        if (!IsInitialized) return;
        if (vellCombatSystem.IsAlive()) vellCombatSystem.GetAIForSide(Side.Right)!.onAbilityItemAdded -= OnAbilityItemAdded;
        characterBattleManager.OnCharacterSwitch -= CharacterBattleManagerOnOnCharacterSwitch;
        battleHud.OnPiecesChange -= BattleHudOnOnPiecesChange;
        WatchFighter(null);
    }

    /// <summary>
    /// Changes only the alpha, so the queue stays active and icons are still added while it is
    /// hidden.
    /// </summary>
    void BattleHudOnOnPiecesChange() => canvasGroup.Alpha = battleHud.GetEnemyAbilityQueueHidden() ? 0 : 1;

    public void OnAbilityItemAdded(VellBasicAIAbilityItem item)
    {
        // The sprite is looked up once, when the item is queued. Spawn hands it on to the icon's
        // Configure through the pool.
        var icon = visualizationPool.Spawn(new(item, abilityManager.CurrentRightAbilities[item.AbilityIndex].AbilitySprite)).Transform;
        icon.SetParent(visulzationHolder, keepWorldPlace: false);
        // A reused icon could otherwise keep its earlier place; the newest must come last in the
        // row.
        icon.SetAsLastSibling();
        (icon.LocalPosition, icon.LocalRotation, icon.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void CharacterBattleManagerOnOnCharacterSwitch(Side side, int index)
    {
        if (side == Side.Right) WatchFighter(vellCombatSystem.EnemyCharacterBattleController);
    }

    void WatchFighter(VellCharacterBattleController? fighter)
    {
        if (watchedFighter != null)
        {
            watchedFighter.PassiveEnergyModification.OnValueChanged -= UpdateParticles;
            watchedFighter.Silence.OnValueChanged -= UpdateParticles;
        }
        watchedFighter = fighter;
        if (fighter == null) return;
        fighter.PassiveEnergyModification.OnValueChanged += UpdateParticles;
        fighter.Silence.OnValueChanged += UpdateParticles;
        // The events report only later changes, so the present state has to be read once here.
        UpdateParticles();
    }

    void UpdateParticles()
    {
        // A modification of -0.2 shows the sign; 0 or a positive one hides it.
        chargeRateDecreaseParticle.SetActive(watchedFighter!.PassiveEnergyModification.Current < 0);
        silenceParticle.SetActive(watchedFighter.Silence.Current);
    }
}
