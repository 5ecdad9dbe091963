namespace Vell.Game.Collection;

/// <summary>Says by icon and background what kind of equipment fits into the place above it.</summary>
public sealed class EquipmentSubcategoryListener : Component
{
    const float MaxSaturation = .5f;

    [Authored] public Image iconImage = null!, backgroundImage = null!;
    [Authored] public Sprite? weaponSprite, abilitySprite, anySprite;
    [Authored] public Sprite? permanentBGSprite, disabledBGSprite, mainBGSprite;

    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    IUISlotProvider? slotProvider;

    protected override void Activated()
    {
        slotProvider = GetInParents<IUISlotProvider>();
        if (slotProvider == null) return;
        slotProvider.OnSlotUpdate += Configure;
        if (slotProvider.CurrentSlot is { } slot) Configure(slot);
    }

    protected override void Deactivated()
    {
        if (slotProvider != null) slotProvider.OnSlotUpdate -= Configure;
    }

    void Configure(IUISlot slot)
    {
        if (slot is not UIWeaponSlot { WeaponType: var type } || type is EquipmentType.permanent or EquipmentType.disabled)
        {
            backgroundImage.Color = Color.White;
            if (slot is UIWeaponSlot locked) backgroundImage.Sprite = locked.WeaponType == EquipmentType.permanent ? permanentBGSprite : disabledBGSprite;
            iconImage.Object.SetActive(false);
            return;
        }
        if (type is EquipmentType.ability or EquipmentType.weapon or EquipmentType.any)
        {
            iconImage.Sprite = type switch { EquipmentType.ability => abilitySprite, EquipmentType.weapon => weaponSprite, _ => anySprite };
            backgroundImage.Sprite = mainBGSprite;
            backgroundImage.Color = LimitSaturation(gameConstants.ColourTable.GetDamageColour(TorkSequenceType.BaseBurst, HealthEffectType.Damage));
        }
        iconImage.Object.SetActive(slot.Element == null);
    }

    /// <summary>The same hue and brightness with less colour.</summary>
    static Color LimitSaturation(Color color)
    {
        float brightest = Math.Max(color.R, Math.Max(color.G, color.B)), darkest = Math.Min(color.R, Math.Min(color.G, color.B));
        float saturation = brightest > 0 ? (brightest - darkest) / brightest : 0;
        if (saturation <= MaxSaturation) return color;
        float part = MaxSaturation / saturation;
        return new(Mix(color.R), Mix(color.G), Mix(color.B), color.A);

        float Mix(float channel) => brightest - (brightest - channel) * part;
    }
}
