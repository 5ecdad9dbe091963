using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <param name="deferredNodeDeselectionReason">Resolved when the selection ends.</param>
public sealed record NodeSelectedSignal(VellNodeView nodeView, Deferred<NodeDeselectionReason> deferredNodeDeselectionReason);

public sealed record NodeCompletedSignal(VellMapNode mapNode);

/// <summary>
/// Fired when the map has switched to a zone. If the player flies there, the flight still hides the map, and its end is reported by
/// <see cref="IZoneTransitions.OnTransitionIntoZoneFinished"/>.
/// </summary>
public sealed record ZoneTransitionInFinishedSignal(VellMapZone mapZone);

/// <summary>Fired when the last node of a zone is completed and another zone follows.</summary>
public sealed record NextZoneUnlockedSignal;
