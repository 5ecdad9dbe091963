using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>A hero's name.</summary>
public sealed class SelectionButtonInfoCharacter : Component, ISelectionButtonInfo
{
    internal const string Template = "Prefabs/UI/SelectionButtonInfoCharacter";

    [Authored] public Label nameText = null!;

    [Inject] readonly PoolingService pool = null!;

    public void SetDarken(float setTo) => nameText.Color = new(setTo, setTo, setTo);

    public void ReturnToPool() => pool.Release(this);

    /// <summary>Hands out pooled signs.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<SelectionButtonInfoCharacter>(instantiator, pool, poolRoot, Template, madeInAdvance: 10)
    {
        public ISelectionButtonInfo Create(string name, UIRect parent)
        {
            var info = Claim();
            info.nameText.Text = name;
            info.SetDarken(1);
            return info.PlaceOn(parent);
        }
    }
}
