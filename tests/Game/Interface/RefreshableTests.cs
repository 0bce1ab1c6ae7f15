/*
 * Checks three helpers that fit one object to the measures of another: a constraint to an edge, a
 * scale constraint and a tiling of sprites. The first two are refreshed by a direct call, while
 * the tiling takes up a new size during a step of the host.
 */
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

public sealed class RefreshableTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The sprite of 2 by 6 is doubled to 4 by 12 and turned to 12 by 4, so around (10, 20) it
    /// spans 4 to 16 across and 18 to 22 up. Edges are those seen in the world, not the sprite's
    /// own: Top gives 22, and the offset of 0.1 is added neither scaled nor turned.
    /// </summary>
    [Theory]
    [InlineData(SpriteEdgeConstraint.Edge.Top, 10, 22.1f)]
    [InlineData(SpriteEdgeConstraint.Edge.Right, 16, 20.1f)]
    [InlineData(SpriteEdgeConstraint.Edge.Bottom, 10, 18.1f)]
    [InlineData(SpriteEdgeConstraint.Edge.Left, 4, 20.1f)]
    public void An_object_sits_on_the_edge_of_a_scaled_and_turned_sprite(SpriteEdgeConstraint.Edge edge, float x, float y)
    {
        var sprite = new SpriteRenderer { Size = new(2, 6) };
        var follower = new SpriteEdgeConstraint(sprite, edge, new(0, 0.1f, 0));
        Stage.Add(new SceneObject { Position = new(10, 20, 0), Scale = new(2), EulerAngles = new(0, 0, 90), Content = [sprite] });
        Stage.Add(new SceneObject { follower });
        new RefreshableSequence(follower).Refresh();
        Assert.Equal(0, Vector3.Distance(new(x, y, 0), follower.Owner.WorldPosition), 0.001);
    }

    [Fact]
    public void Elements_are_scaled_to_the_size_of_another()
    {
        var (wide, flat) = (new Element { Size = new(50, 100) }, new Element { Size = new(50, 0) });
        // Across, 200 * 0.5 / 50 = 2; up, 100 * 1 / 100 = 1. The flat element has no height to
        // divide by and keeps a scale of 1 on both axes.
        new RectTransformScaleConstraint(new Element { Size = new(200, 100) }, wide, flat) { ScaleFactor = new(0.5f, 1) }.Rescale();
        Assert.Equal((new Vector3(2, 1, 1), Vector3.One), (wide.Scale, flat.Scale));
    }

    [Theory]
    [InlineData(12, 3, 6, 3)]
    [InlineData(4, 3, 3, 3)]
    [InlineData(1.5f, 0.5f, 1.5f, 0.5f)]
    public void A_pattern_is_repeated_in_a_long_sprite_stretched_in_a_shorter_one_and_cut_in_a_tiny_one(
        float width, float height, float tilesAcross, float tilesUp)
    {
        var sprite = new SpriteRenderer { Size = new(2, 1) };
        var tiling = new StretchTiling(sprite);
        Stage.Add(new SceneObject { sprite, tiling });
        tiling.Initialize(new() { TilingRate = new(1, 1), StretchZoneEnd = new(6, 1) });
        // Resized only after Initialize, so the expected values must come from the step.
        sprite.Size = new(width, height);
        _host.Step();
        // The offset (1 - tiles) / 2 keeps the pattern centred: with 6 tiles it is -2.5, and the
        // sprite's middle reads 0.5 * 6 - 2.5 = 0.5, the middle of the picture.
        Assert.Equal(new Vector4(tilesAcross, tilesUp, (1 - tilesAcross) / 2, (1 - tilesUp) / 2), sprite.Properties.Value("_MainTex_ST"));
    }
}
