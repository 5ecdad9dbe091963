using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Online;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>One of the choices that a hero has at the beginning of a bout.</summary>
public readonly record struct CharacterAbilityOption(BoostDescription BoostDescription, WeakAssetReference Icon);

/// <summary>A hero who leads a team in the arena.</summary>
public sealed partial class CombatCharacterInstance : IEnergyReadingSource, ICharacterDataInfo
{
    const int FullHealth = 100, FullEnergy = 100;

    [Inject] readonly Container diContainer = null!;
    [Inject] readonly BoardAbilityInstance.Factory boardAbilityInstanceFactory = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;

    readonly DiscernibleStruct<int> currentHealth = new(), currentEnergy = new();
    readonly List<BoardAbilityInstance> boardAbilityInstances = [];
    readonly LensManager<MutableLens<int>, int> lowestHealthLenses = new(0);

    public string InstanceID { get; private set; } = "";
    public int MaxHealth { get; private set; } = FullHealth;
    public IDiscernibleValue<int> CurrentHealth => currentHealth;
    public IDiscernibleValue<int> CurrentEnergy => currentEnergy;
    public EnergyReading EnergyReading => new(currentEnergy.Current, FullEnergy, TimeSpan.Zero);

    /// <summary>Belongs to the whole team: power that charges its aliens' techniques also charges the hero's abilities.</summary>
    [Inject] public CombatAbilityPowerMessenger combatAbilityPowerMessenger { get; set; } = null!;
    public IReadOnlyList<BoardAbilityInstance> BoardAbilityInstances => boardAbilityInstances;
    public AIBrains Brains { get; private set; } = null!;
    public IAIProfile AiProfile => Brains.AiProfile;
    public List<CharacterAbilityOption> launchOptions { get; } = [];
    public ICharacterRepresentation Representation { get; private set; } = null!;
    public ICharacterProgress Progress { get; private set; } = null!;
    public CharacterStats Stats { get; private set; } = null!;

    public bool IsCharacterDead => currentHealth.Current < 1;
    public int MinimumHealth => lowestHealthLenses.Lenses.Select(lens => lens.Data).DefaultIfEmpty().Max();

    public void HealCharacter(int amount) => currentHealth.UpdateValue(Math.Min(currentHealth.Current + amount, MaxHealth));

    /// <summary>Never reduces health below <see cref="MinimumHealth"/>. Health that is below it already stays the same.</summary>
    public void DamageCharacter(int damage)
    {
        int minimum = MinimumHealth;
        if (currentHealth.Current >= minimum) currentHealth.UpdateValue(Math.Max(currentHealth.Current - damage, minimum));
    }

    public MutableLens<int> RequestLowestHealthLens(int lowestHealth)
    {
        var lens = lowestHealthLenses.CreateLens();
        lens.SetData(lowestHealth);
        return lens;
    }

    public void ConsumeEnergy(int amount) => currentEnergy.UpdateValue(Math.Max(0, currentEnergy.Current - amount));

    /// <summary>Adds what a piece of equipment can do on the board.</summary>
    public void ParseAbility(CombatEquipmentInstance equipment)
    {
        if (equipment.Representation?.EquipmentBase is not { Equipment: { } logic } equipmentBase) return;
        var icon = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(equipmentBase.SimpleWeakAsset);
        foreach (var ability in logic.GetBoardEquipments())
            boardAbilityInstances.Add(boardAbilityInstanceFactory.Create(combatAbilityPowerMessenger, ability, equipment, icon));
    }

    /// <summary>Pays for the tile of the first ability that has enough power. Returns null if there is none.</summary>
    public BoardAbilityInstance.BoardEquipmentInfo? TryPurchaseAbilityTile()
    {
        foreach (var ability in boardAbilityInstances)
            if (ability.TryBuyGRBTileData() is { } tile) return tile;
        return null;
    }

    public SceneObject SpawnCombatLogic(QueueSegmentVisual visuals, SceneObject template) => diContainer.SpawnLogic(template, container =>
    {
        container.Bind<QueueSegmentVisual>().ToInstance(visuals);
        container.Bind<CombatCharacterInstance>().ToInstance(this);
    });
}
