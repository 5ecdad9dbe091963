using System.Collections;
using System.Globalization;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Game.Battle;

/// <summary>The numbers and words that rise from a fighter: one after the other, so that many hits read as a rhythm.</summary>
public sealed partial class VellNumberDisplay : VantrelInitializableBehaviour
{
    const float Rhythm = .2f;

    /// <summary>By how much a hit must differ from a plain one to be shown larger or smaller.</summary>
    const float Tolerance = .005f;

    /// <summary>By how much it must differ to be a special one.</summary>
    const float Special = .2f;

    // Fights that nobody watches have neither screen nor cameras.
    [InjectOptional] readonly ClashUIHealthNumberManager.Factory? HealthNumberManagerFactory;
    [InjectOptional] readonly DamageNumbersCanvas? damageNumbersCanvas;
    [InjectOptional] readonly MatchCameraProvider? matchCameraProvider;
    [InjectOptional] readonly TileBackingUI? backingUi;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    readonly LensManager<Lens> hideNumbersOverrides = new();
    readonly Queue<QueuedVellNumberInfo> queue = new();
    VellCharacterBattleController battleController = null!;
    Routine? queueRunRoutine;

    readonly record struct QueuedVellNumberInfo(
        Action<QueuedVellNumberInfo> ToCall, int Amount = 0, float Modifier = 1, VellTextDisplayType HealthTextType = default);

    /// <param name="modifier">Above 1 for a hit that something made stronger, below for one that something took away from.</param>
    public void CreateDamageNumber(int amount, float modifier, VellTextDisplayType type) => Enqueue(new(NumberDisplay, amount, modifier, type));

    public void CreateText(
        string text, float normalizedSize, Color baseColor, Color tintColor, TextStyle? material, TextStyle? tintMaterial, VellTextDisplayType type)
    {
        var usual = gameConstants.ColourTable.DefaultDamageMaterial;
        Enqueue(new(_ => HealthNumberManagerFactory!.CreateTextOneShot(
            Place(type, normalizedSize, PopupKind.Word), text, baseColor, tintColor, material ?? usual, tintMaterial ?? usual)));
    }

    /// <param name="animateToMeters">Means nothing here.</param>
    public void CreateText(string text, float normalizedSize, VellTextDisplayType type, bool animateToMeters) =>
        Enqueue(new(_ => CreateTextOneShot(text, normalizedSize, type, PopupKind.Word)));

    /// <summary>What would be shown while it is held is lost; what waits already still comes.</summary>
    public Lens RequestHideNumbers() => hideNumbersOverrides.CreateLens();

    void Enqueue(QueuedVellNumberInfo info)
    {
        if (HealthNumberManagerFactory == null || hideNumbersOverrides.AnyLensesExist()) return;
        queue.Enqueue(info);
        if (queueRunRoutine is not { IsRunning: true }) StartRoutine(ref queueRunRoutine, RunQueue());
    }

    IEnumerator RunQueue()
    {
        while (queue.TryDequeue(out var next))
        {
            next.ToCall(next);
            yield return new WaitSeconds(Rhythm);
        }
    }

    void NumberDisplay(QueuedVellNumberInfo info)
    {
        float size = info.Modifier > 1 + Tolerance ? 1 : info.Modifier < 1 - Tolerance ? 0 : .5f;
        CreateTextOneShot(info.Amount.ToString(CultureInfo.InvariantCulture), size, info.HealthTextType, KindOf(info));
    }

    static PopupKind KindOf(QueuedVellNumberInfo info) =>
        info.HealthTextType >= VellTextDisplayType.HealSelf ? PopupKind.Healing
        : info.Modifier >= 1 + Special ? PopupKind.StrongBlow
        : IsBlocked(info.Modifier) ? PopupKind.BlockedBlow : PopupKind.Blow;

    /// <summary>The number of such a hit shows a shield.</summary>
    internal static bool IsBlocked(float modifier) => modifier <= 1 - Special;

    void CreateTextOneShot(string text, float normalizedSize, VellTextDisplayType type, PopupKind kind)
    {
        var colours = gameConstants.ColourTable;
        var set = type > VellTextDisplayType.DamageOther ? HealthEffectType.Heal : HealthEffectType.Damage;
        HealthNumberManagerFactory!.CreateTextOneShot(Place(type, normalizedSize, kind), text, colours.GetDamageColour(set),
            colours.GetDamageTint(set), colours.GetDamageBaseMaterial(set), colours.GetDamageTintMaterial(set));
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public VellNumberDisplay Create(VellCharacterBattleController battleController)
        {
            var display = instantiator.Create<VellNumberDisplay>();
            display.battleController = battleController;
            return display;
        }
    }
}
