using Oravine.Game.LiveOps.Progress;
using Oravine.Game.Play.Leaving.Contents;

namespace Oravine.Game.Events.Progress;

/// <summary>Warns that leaving the level costs progress on a track, in that track's own picture and words.</summary>
public sealed class GenericProgressFailScreenContent : FailScreenContent
{
    private const string DefaultPicture = "icons/flame";
    private const string DefaultKey = "LEAVING_COSTS_PROGRESS";

    private readonly Picture _image = new(DefaultPicture, "Track") { Size = new(300), KeepShape = true };
    private Container _container = null!;
    private IGenericProgressAreYouSureController? _controller;

    public GenericProgressFailScreenContent() : base(nameof(GenericProgressFailScreenContent)) => Showcase.Add(_image);

    [Inject]
    public void Inject(Container container) => _container = container;

    // Asked anew each time, for the tracks come and go.
    public override bool ShouldDisplay() =>
        (_controller = _container.ResolveAll<IGenericProgressAreYouSureController>().FirstOrDefault(track => track.ShouldDisplay())) != null;

    public override void Activate()
    {
        _controller?.Activate();
        var assets = _controller?.GetAreYouSureAssets();
        _image.Sprite = assets?.sprite;
        Message.SetLocalization(assets?.descriptionKey ?? DefaultKey, Text.Of(DefaultKey).ToString());
        base.Activate();
    }
}
