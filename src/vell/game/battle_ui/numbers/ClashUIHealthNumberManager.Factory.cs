using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

public sealed partial class ClashUIHealthNumberManager
{
    /// <summary>Where a popup starts and ends, in the space of its parent.</summary>
    public readonly record struct PositionConfig(
        Transform Parent, bool IsWorldSpace, Vector3 StartPosition, Vector3 EndPosition, float ScaleModifier, PopupKind Kind = default);

    /// <summary>Creates popups that destroy themselves when they are over.</summary>
    public sealed class Factory(Instantiator instantiator)
    {
        const string healthNumberResourceLocation = "Prefabs/UI/HealthNumbers";

        /// <summary>Creates a text whose animation blends between two looks: the base and the tint, each with a colour and a style.</summary>
        public void CreateTextOneShot(
            PositionConfig config, string text, Color baseColor, Color tintColor, TextStyle? baseMaterial, TextStyle? tintMaterial)
        {
            var popup = Create(config.Parent, config.StartPosition, config.EndPosition);
            popup.isWorldSpace = config.IsWorldSpace;
            DestroyAfter(popup, popup.CreateText(
                text, config.IsWorldSpace, baseMaterial, tintMaterial, config.ScaleModifier, baseColor, tintColor, config.Kind).FinishedPromise);
        }

        public void CreateStaminaCompOneShot(Transform parent, Vector3 start, Vector3 end, float value, float normalizedSize, HealthEffectType type)
        {
            var popup = Create(parent, start, end);
            DestroyAfter(popup, popup.CreateStaminaComp(value, normalizedSize, type).FinishedPromise);
        }

        ClashUIHealthNumberManager Create(Transform parent, Vector3 start, Vector3 end)
        {
            var popup = instantiator.Copy<ClashUIHealthNumberManager>(healthNumberResourceLocation, parent);
            (popup.start, popup.finish) = (start, end);
            return popup;
        }

        static void DestroyAfter(ClashUIHealthNumberManager popup, IPromise completion) => completion.Always(popup.Object.Destroy);
    }
}
