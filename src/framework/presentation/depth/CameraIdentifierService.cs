/*
 * Builds its table once, in the constructor, where CreateInfo makes a depth sorter for each
 * binding. Lookups only read that table: a null identifier gives the default camera, and an
 * unknown one gives null.
 */
namespace Kestra.Vantrel;

/// <summary>The cameras of a scene by identifier, each with its depth sorter. The one without an identifier is the default.</summary>
public sealed class CameraIdentifierService
{
    readonly Dictionary<CameraIdentifier, CameraInfo> dict = [];
    readonly CameraDepthSorter.Factory depthManagerFactory;
    readonly CameraInfo? defaultCamera;

    public CameraIdentifierService(CameraDepthSorter.Factory depthManagerFactory, List<IdentifierConfig>? bindings = null)
    {
        this.depthManagerFactory = depthManagerFactory;
        foreach (var binding in bindings ?? [])
        {
            var info = CreateInfo(binding);
            // If several bindings lack an identifier, the last one becomes the default.
            if (binding.Identifier == null) defaultCamera = info;
            else dict.Add(binding.Identifier, info);
        }
    }

    public sealed class IdentifierConfig
    {
        public CameraIdentifier? Identifier;
        public required Camera Camera;
    }

    public sealed class CameraInfo(Camera camera, CameraDepthSorter depthManager)
    {
        /// <summary>
        /// Replacing this doesn't alter the sorter, which keeps the reference camera it was created
        /// with.
        /// </summary>
        public Camera Camera { get; set; } = camera;
        public CameraDepthSorter DepthManager { get; set; } = depthManager;
    }

    /// <summary>Null if there is no such camera.</summary>
    public static CameraInfo? TryLookup(CameraIdentifierService? db, CameraIdentifier? identifier) => db?.GetCameraInfo(identifier);

    /// <inheritdoc cref="TryLookup"/>
    public CameraInfo? GetCameraInfo(CameraIdentifier? identifier) =>
        identifier == null ? defaultCamera : dict.GetValueOrDefault(identifier);

    /// <summary>
    /// Makes a new sorter on each call and doesn't register the result, so only the constructor's
    /// entries can be looked up.
    /// </summary>
    public CameraInfo CreateInfo(IdentifierConfig config) => new(config.Camera, depthManagerFactory.Create(new(config.Camera)));
}
