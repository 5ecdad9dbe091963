/*
 * Ties one kind of map node to its view and keeps the views in a pool. Factory.Create claims a
 * view, resets its placement and lets Configure fill it for the node; ReturnToPool cleans it up
 * before releasing it, so that the next node doesn't inherit its state.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.WorldMap;

/// <summary>The base of the views for one kind of node.</summary>
public abstract class VellNodeViewTemplate<TNode, TView> : VellNodeView
    where TNode : VellMapNode where TView : VellNodeViewTemplate<TNode, TView>
{
    public abstract void Configure(TNode node);

    /// <summary>Creates views and pools them.</summary>
    public sealed class Factory
    {
        const int MadeInAdvance = 15;

        readonly PoolingService pool;
        readonly Func<TView> createView;

        public Factory(Instantiator instantiator, PoolingService pool, SceneObject template)
        {
            this.pool = pool;
            createView = () => instantiator.Copy<TView>(template);
            pool.Warm(createView, MadeInAdvance);
        }

        public TView Create(TNode node, UIRect parent)
        {
            // A claimed view may still carry the placement of its last use, so position and scale
            // are reset before Configure.
            var view = pool.Claim(createView, parent, Vector3.Zero);
            (view.Transform.LocalPosition, view.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
            view.Configure(node);
            return view;
        }

        public void ReturnToPool(TView view)
        {
            view.Cleanup(returnToPool: true);
            pool.Release(view);
        }
    }
}
