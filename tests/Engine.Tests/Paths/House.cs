using Engine.Templates;

namespace Engine.Tests.Paths;

/// <summary>Two floors, an opening in the upper one, a ladder, and a door at the right end of the lower one.</summary>
static class House
{
    public const string Drawing = """
        ========v.....v==========
        ................H........
        ................H........
        ................H........
        ................H........
        ................H........
        ................H........
        ................H........
        ................H........
        ................H........
        ................H........
        #====================D==#
        """;

    public const float Cell = 0.64f;

    /// <summary>Where the feet stand on each floor.</summary>
    public const float Ground = Cell, Upstairs = 12 * Cell;

    public static SceneObject Build(string drawing = Drawing)
    {
        Layers.Define("Default", "Unit", "Ground", "GroundHole", "Door");
        NoTemplates source = new();
        Template house = TemplateReader.ReadTemplate(
            $"""<Object><RoadMap cellSize="0.64" floorLayer="Ground" holeLayer="GroundHole">{drawing}</RoadMap></Object>""", "house.prefab", source);
        Assert.Empty(source.Problems);
        return house.Instantiate();
    }
}
