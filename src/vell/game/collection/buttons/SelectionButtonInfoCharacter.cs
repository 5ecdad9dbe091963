/*
 * Shows a hero's name and stars as a snapshot: the factory writes them once into a claimed
 * instance and nothing listens for later changes, so ReturnToPool has no subscriptions to undo.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>A hero's stars and name.</summary>
public sealed class SelectionButtonInfoCharacter : Component, ISelectionButtonInfo
{
    internal const string Template = "Prefabs/UI/SelectionButtonInfoCharacter";

    [Authored] public Label nameText = null!;
    [Authored] public Image StarImage = null!;

    /// <summary>One for each star tier, from tier 1 up.</summary>
    [Authored] public List<Sprite> StarSprites = [];

    [Inject] readonly PoolingService pool = null!;

    public void SetDarken(float brightness) => nameText.Color = StarImage.Color = new(brightness, brightness, brightness);

    public void ReturnToPool() => pool.Release(this);

    /// <summary>Hands out pooled labels.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<SelectionButtonInfoCharacter>(instantiator, pool, poolRoot, Template, madeInAdvance: 10)
    {
        /// <param name="tier">0 to hide the stars.</param>
        public ISelectionButtonInfo Create(string name, int tier, UIRect parent)
        {
            var info = Claim();
            info.nameText.Text = name;
            // Set in both directions, because the previous use of a pooled instance may have
            // hidden the stars.
            info.StarImage.Object.SetActive(tier > 0);
            // The sprites begin at tier 1, so tier 0 skips the lookup; the old sprite remains but
            // is hidden.
            if (tier > 0) info.StarImage.Sprite = info.StarSprites.ForTier(tier);
            // Undoes darkening left from the last use.
            info.SetDarken(brightness: 1);
            return info.PlaceOn(parent);
        }
    }
}
