/*
 * Creates a label from a template and fills it once, when the component is initialized. Build
 * assigns the label to textVersion, which Initialized needs to write its text. The endpoint is
 * optional and only affects the suffix.
 */
using System.Globalization;
using Vell.Game.Menu;
using Vell.Game.Online;

namespace Vell.Game.Services;

/// <summary>Shows the version and the build number in debug builds.</summary>
public sealed class VersionTextDisplay : VantrelInitializableBehaviour
{
    const string ProductionAbbreviation = "prd";

    [Inject] readonly IRuntimeBuildVersion runtimeBuildVersion = null!;
    [InjectOptional] readonly VellOnlineEndpoint? currentEndpoint;

    [Authored] public Label textVersion = null!;

    protected override void Initialized()
    {
        string version = string.Format(
            CultureInfo.InvariantCulture, "{0} ({1})", runtimeBuildVersion.BuildVersionString, new BuildNumberProvider().BuildNumber);
        // Production gets no suffix, and case is ignored, so "PRD" counts as well. With version
        // "1.2", abbreviation "stg" and API version 3, the text is "1.2 (4926) [stg - 3]".
        if (currentEndpoint != null && !currentEndpoint.Abbreviation.Equals(ProductionAbbreviation, StringComparison.OrdinalIgnoreCase))
            version += $" [{currentEndpoint.Abbreviation} - {currentEndpoint.APIVersion}]";
        textVersion.Text = version;
    }

    [Template("Prefabs/UI/DebugVersionText")]
    static void Build(TemplateNode node)
    {
        node.Fill();
        var label = node.Text("", TextStyles.Small with { Size = 24 });
        node.Add<VersionTextDisplay>(display => display.textVersion = label);
    }
}
