using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <param name="deferredNodeDeselectionReason">Settles when the selection ends.</param>
public sealed record NodeSelectedSignal(VellNodeView nodeView, Deferred<NodeDeselectionReason> deferredNodeDeselectionReason);

public sealed record NodeCompletedSignal(VellMapNode mapNode);

public sealed record ZoneTransitionInFinishedSignal(VellMapZone mapZone);

/// <summary>The last node of a zone is done, and there is a zone after it.</summary>
public sealed record NextZoneUnlockedSignal;
