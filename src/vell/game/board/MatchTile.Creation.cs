using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

public sealed partial class MatchTile
{
    /// <summary>Creates a tile without art and scripting. The number is the size of its cell.</summary>
    public sealed class TileFactory : Factory<Transform, TileID, TileSettings, float, MatchTile>;

    /// <summary>Creates tiles. Only their art is reused: it is pooled here for the next tile of its kind.</summary>
    public sealed class VellTileCreationFactory
    {
        static readonly int tileLayer = Layers.Find("Tile");

        readonly Instantiator instantiator;
        readonly TileFactory tileFactory;
        readonly Dictionary<TileID, Queue<SceneObject>> pooledTileArt = [];
        readonly Transform tileCreationPoolContainer;

        public VellTileCreationFactory(Instantiator instantiator, TileFactory tileFactory)
        {
            (this.instantiator, this.tileFactory) = (instantiator, tileFactory);
            tileCreationPoolContainer = instantiator.CreateObject("TileArtPool").Transform;
        }

        public MatchTile Create(Transform parent, VellTileCreationInformation info)
        {
            var data = info.tileData;
            var tile = tileFactory.Create(parent, data.TileID, data.DefaultTileSettings, info.size);
            tile.DefaultTileTags = data.DefaultTileTags;
            tile.hasDefaultTimerOnMatchLens = data.IncreasesTimerOnMatch;
            tile.hasDefaultTimerOnTapLens = data.IncreasesTimerOnTap;
            tile.ArtComp = SetupArt(info, tile);
            CreateLogic(info, tile);
            tile.Look = tile.ArtComp.GetInChildren<TileLook>();
            tile.animator = tile.ArtComp.GetInChildren<Animator>();
            tile.Object.Layer = tileLayer;
            tile.Object.InitializeChildren(includeInactive: false);
            tile.Reactivate();
            return tile;
        }

        /// <summary>Makes sure that at least this many copies of the art are in the pool.</summary>
        public void PrewarmTile(VellTileCreationInformation info, int amount)
        {
            var pool = GetPool(info.tileData.TileID);
            while (pool.Count < amount) Store(CreateArt(info), pool);
        }

        public void Return(MatchTile tile)
        {
            Store(tile.ArtComp, GetPool(tile.TileID));
            tile.Object.Destroy();
        }

        SceneObject SetupArt(VellTileCreationInformation info, MatchTile tile)
        {
            bool isReused = GetPool(info.tileData.TileID).TryDequeue(out var art);
            art ??= CreateArt(info);
            art.Transform.SetParent(tile.Transform, keepWorldPlace: false);
            (art.Transform.LocalPosition, art.Transform.LocalRotation, art.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
            art.SetActive(true);
            if (isReused) art.ReinitializeChildren();
            return art;
        }

        /// <summary>
        /// Creates inactive art. It is scaled back to the size for which it was drawn, because the tile object has the size of its cell.
        /// </summary>
        SceneObject CreateArt(VellTileCreationInformation info)
        {
            var art = instantiator.CreateObject("Art", tileCreationPoolContainer);
            art.SetActive(false);
            if (info.tileData.TileArt is not { } template) return art;
            var darkenController = instantiator.Copy<TileDarkenController>(template, art.Transform);
            darkenController.TileTags = [.. info.tileData.DefaultTileTags];
            darkenController.Transform.LocalPosition = Vector3.Zero;
            darkenController.Transform.LocalScale /= info.size;
            darkenController.Object.SetLayerOfTree(tileLayer);
            return art;
        }

        /// <summary>Adds the tile's scripting, which is destroyed with the tile.</summary>
        void CreateLogic(VellTileCreationInformation info, MatchTile tile)
        {
            if (info.tileData.TileLogic is not { } template) return;
            var holder = instantiator.CreateObject("Logic", tile.Transform);
            var logic = instantiator.Copy(template, holder.Transform).Transform;
            (logic.LocalPosition, logic.LocalScale) = (Vector3.Zero, Vector3.One);
        }

        void Store(SceneObject art, Queue<SceneObject> pool)
        {
            art.SetActive(false);
            art.Transform.SetParent(tileCreationPoolContainer, keepWorldPlace: false);
            pool.Enqueue(art);
        }

        Queue<SceneObject> GetPool(TileID tileID)
        {
            if (!pooledTileArt.TryGetValue(tileID, out var pool)) pooledTileArt.Add(tileID, pool = new());
            return pool;
        }
    }
}
