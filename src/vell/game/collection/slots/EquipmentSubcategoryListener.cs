/*
 * Tints a slot's background and picks its icon by the weapon type of the slot that the nearest
 * IUISlotProvider above it reports. Activated subscribes to the provider and Deactivated
 * unsubscribes; in between, each OnSlotUpdate runs Configure, which sets both images anew.
 */
namespace Vell.Game.Collection;

/// <summary>Shows by icon and background which kind of equipment fits into the slot above it in the hierarchy.</summary>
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
        // The provider may have announced its slot before this subscription, so the current one is
        // applied at once.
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
            // A slot that isn't a UIWeaponSlot keeps the background sprite it had; only its tint
            // is reset to white.
            if (slot is UIWeaponSlot unchangeableSlot) backgroundImage.Sprite = unchangeableSlot.WeaponType == EquipmentType.permanent ? permanentBGSprite : disabledBGSprite;
            iconImage.Object.SetActive(false);
            return;
        }
        if (type is EquipmentType.ability or EquipmentType.weapon or EquipmentType.any)
        {
            iconImage.Sprite = type switch { EquipmentType.ability => abilitySprite, EquipmentType.weapon => weaponSprite, _ => anySprite };
            backgroundImage.Sprite = mainBGSprite;
            backgroundImage.Color = LimitSaturation(gameConstants.ColourTable.GetDamageColour(TorkSequenceType.BaseBurst, HealthEffectType.Damage));
        }
        // The icon is a hint for an empty slot, so it gives way as soon as an element is in it.
        iconImage.Object.SetActive(slot.Element == null);
    }

    /// <summary>Limits the saturation to <see cref="MaxSaturation"/>, and keeps the hue and the brightness.</summary>
    static Color LimitSaturation(Color color)
    {
        // For (1, .2, .2) the saturation is .8 and the factor .5 / .8 = .625, so Mix turns .2 into
        // 1 - .8 * .625 = .5 and leaves the brightest channel at 1. Black counts as unsaturated,
        // which avoids a division by zero.
        float brightest = Math.Max(color.R, Math.Max(color.G, color.B)), darkest = Math.Min(color.R, Math.Min(color.G, color.B));
        float saturation = brightest > 0 ? (brightest - darkest) / brightest : 0;
        if (saturation <= MaxSaturation) return color;
        float factor = MaxSaturation / saturation;
        return new(Mix(color.R), Mix(color.G), Mix(color.B), color.A);

        float Mix(float channel) => brightest - (brightest - channel) * factor;
    }
}
