using Oravine.Game.Play.Winning;

namespace Oravine.Tools.Gallery;

/// <summary>Parts of win screens that stand on the screens of events.</summary>
internal static class WinningScenes
{
    [Template("winning/parts")]
    private static SceneObject Parts()
    {
        var (praise, virtue) = (new WinScreenCongratsContainer { Dock = Side.Top, Offset = new(0, -300) }, new VirtueProgressContainer { Offset = new(0, -60) });
        var box = new Slot("Gift box") { Dock = Side.Bottom, Offset = new(0, 260), Size = new(420) };
        foreach (var part in (GiftBoxPart[])[GiftBoxPart.Back, GiftBoxPart.Bottom, GiftBoxPart.Top])
        {
            var picture = new Picture { Inset = part == GiftBoxPart.Top ? new(0, 0, -160, 160) : default };
            picture.Add(new GiftBoxColorController(picture, part));
            box.Add(picture);
        }

        return new Slot("Parts") { Inset = default, Content = [new Celebration(0), praise, virtue, box, new Plays(praise, virtue)] };
    }

    private sealed class Plays(WinScreenCongratsContainer praise, VirtueProgressContainer virtue) : Component
    {
        protected override void OnStart()
        {
            praise.Activate();
            virtue.Activate(from: 10, to: 24, time: 1, popUpTime: 0.4f, animationDelay: 0.3f, textAnimationDelay: 0.2f);
        }
    }
}
