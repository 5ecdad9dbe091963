/*
 * Checks that converting a resource with an unknown path to a scene object gives null and leaves a
 * log entry with that path, instead of throwing.
 */
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public class TemplateObjectResourceTests
{
    [Fact]
    public void A_reference_to_a_missing_template_is_null_and_logged()
    {
        using var test = new TestWorld();

        // The conversion to a scene object loads the template.
        SceneObject? template = new TemplateObjectResource("Templates/Missing");

        Assert.Null(template);
        Assert.Contains(test.Entries, entry => entry.Text.Contains("Templates/Missing not found"));
    }
}
