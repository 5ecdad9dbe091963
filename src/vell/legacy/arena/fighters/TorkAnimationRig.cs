namespace Vell.Legacy.Arena;

/// <summary>How lively a model moves; null where nothing is known of it.</summary>
public interface ITorkInstanceInfo
{
    float? RotationRateMultiplier { get; }
    int? StaminaCount { get; }
}

/// <summary>The model of an alien, as the arena and the collection show it.</summary>
public sealed class TorkAnimationRig : Component
{
    [InjectOptional] public ITorkInstanceInfo? CombatTorkInfo { get; private set; }

    public sealed class Factory(Container container, IAssetRetrievalService assetRetrievalService)
    {
        /// <param name="combatTork">Null outside of a fight.</param>
        public TorkAnimationRig Create(IAlienBase alienBase, ITorkInstanceInfo? combatTork)
        {
            var model = assetRetrievalService.LoadAssetFromWeakReference<SceneObject>(alienBase.ModelAsset)
                ?? throw new InvalidOperationException($"The alien '{alienBase.BaseID}' has no model");
            var instantiator = container.CreateSubContainer(own => own.Bind<ITorkInstanceInfo>().ToInstance(combatTork!)).Instantiator;
            var copy = instantiator.Copy(model);
            // The models of the duel have no rig of their own.
            return copy.Get<TorkAnimationRig>() ?? instantiator.AddComponent<TorkAnimationRig>(copy);
        }
    }
}
