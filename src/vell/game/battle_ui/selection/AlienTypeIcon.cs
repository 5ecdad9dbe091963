/*
 * Shows the picture of a provider's current type and follows its changes while the component is
 * active. Without a provider among the parents, the picture stays as it is.
 */
namespace Vell.Game.BattleUi;

/// <summary>Shows the type of the alien that a component above it provides.</summary>
public sealed class AlienTypeIcon : Component
{
    [Authored] public Image picture = null!;

    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;

    IAlienTypeProvider? provider;

    protected override void Activated()
    {
        provider = GetInParents<IAlienTypeProvider>();
        if (provider == null) return;
        provider.OnTypeUpdate += Show;
        Show(provider.CurrentType);
    }

    protected override void Deactivated()
    {
        if (provider != null) provider.OnTypeUpdate -= Show;
    }

    void Show(AlienTypeScriptable? type)
    {
        // A null type leaves the previous picture in place.
        if (type != null) picture.Sprite = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(type.AlienTypeImage);
    }
}
