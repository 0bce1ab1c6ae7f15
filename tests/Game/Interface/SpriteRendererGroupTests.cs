/*
 * Checks that a sprite renderer group drives the sprites and texts around it as one. A single
 * scene goes through ordering, fading and a direct alpha change in turn, so each assertion builds
 * on the state the previous ones left.
 */
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

public sealed class SpriteRendererGroupTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Sprites_and_texts_move_and_fade_together_and_keep_their_order()
    {
        var (back, front, text) = (new SpriteRenderer(), new SpriteRenderer { Order = 1 }, new TextRenderer { Order = 2 });
        var group = new SpriteRendererGroup();
        Stage.Add(new SceneObject("Group") { back, new SceneObject("Inner") { front, text }, group });
        _host.Step();

        group.SetSpriteOrders(SortingLayers.Popups, 160);
        // Asked a second time, the group must still use the offsets 0, 1 and 2: 170 to 172, with
        // nothing left over from 160.
        group.SetSpriteOrders(SortingLayers.Popups, 170);
        Assert.Equal([(SortingLayers.Popups, 170), (SortingLayers.Popups, 171), (SortingLayers.Popups, 172)],
            new Renderer[] { back, front, text }.Select(renderer => (renderer.Layer, renderer.Order)));

        group.FadeOut();
        _host.Run(0.5);
        Assert.InRange(back.Color.A, 0.1f, 0.9f);
        group.FadeIn();
        _host.Run(1.1);
        Assert.Equal((1f, 1f, 1f), (back.Color.A, front.Color.A, text.Color.A));

        group.SetAlpha(0);
        group.FadeOut();
        Assert.Equal(0, back.Color.A);
    }
}
