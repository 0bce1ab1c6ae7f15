using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Tests.Interface;

/// <summary>Each cosmetic's asset has its id as its name. Those called "slow" come when the test says so, "lost" ones never.</summary>
public sealed class AvatarTests : IDisposable, ICosmeticsService, IAssetManager
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = new();
    private readonly TaskCompletionSource _slow = new();
    private readonly List<object> _held = [];
    private readonly AsyncImage _image = new();
    private readonly CosmeticAvatarView _view;
    private string?[] _selected = ["icon", "frame", "badge"];

    public AvatarTests()
    {
        _container.Instance<ICosmeticsService>(this);
        _container.Instance<IAssetManager>(this);
        _container.Start();
        Stage.Add(new Slot("Avatar") { Size = new(136), Content = [_image, new Slot("WhiteBorder"), new Slot("Above")] });
        _view = CosmeticAvatarView.For(_image, (Element)_image.Parent!);
    }

    private string Shown => string.Join(' ', _image.Parent!.GetAllBelow<Picture>()
        .Where(picture => picture is { Name: "LegacySprite", Sprite: not null }).Select(picture => picture.Sprite!.Name));

    public void Dispose()
    {
        _container.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void The_players_own_look_follows_every_change()
    {
        _view.ShowLocal(includeFrame: true);
        Assert.Equal("icon frame badge", Shown);
        Assert.Equal(["Picture", "WhiteBorder", "AvatarFrameContainer", "Above", "AvatarBadgeContainer"],
            _image.Parent!.Children.Select(child => child == _image ? "Picture" : child.Name));
        Assert.True(_image.IsHidden);

        _selected = ["icon", "other", null];
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
        Assert.Equal("icon other", Shown);
        _image.Parent.Active = false;
        _selected = ["new", "other", null];
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
        Assert.Equal(2, _held.Count);
        _image.Parent.Active = true;
        Assert.Equal("new other", Shown);

        // Something that is only tried on stays until the player's own look is asked for again.
        _view.Show(this, "tried", "other", null, includeFrame: true);
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
        Assert.Equal("tried other", Shown);
        _image.Parent.Destroy();
        _host.Step();
        Assert.Empty(_held);
    }

    [Fact]
    public void The_latest_player_wins()
    {
        _view.ShowPublic("slow", "frame", "badge", 0, hasSocialAvatar: false);
        _view.ShowPublic("icon", "slow", null, 0, hasSocialAvatar: true);
        Assert.False(_view.WhenLoaded.IsCompleted);
        _slow.SetResult();
        _host.Finish(_view.WhenLoaded);
        Assert.Equal("slow", Shown);
        Assert.Single(_held);
        Assert.False(_image.IsHidden);
    }

    [Theory]
    [InlineData("avatar.frame.pass", false, 1, false)]
    [InlineData("avatar.frame.pass", true, 0, true)]
    [InlineData("legacy.frame.normal", true, 0, true)]
    [InlineData("frame", true, 0, false)]
    public void A_frame_that_cannot_be_had_is_drawn_by_others(string frame, bool hasFallback, int index, bool showsFallback)
    {
        var place = new Slot("Frames");
        _image.Parent!.Add(place);
        _view.FrameParent = place;
        _view.FallbackFrame = hasFallback ? () => new Slot("Fallback") : null;
        _view.ShowPublic("icon", frame, null, 0, hasSocialAvatar: false);
        Assert.Equal((index, showsFallback), (_view.LegacyFrameIndex, _host.IsVisible("Fallback")));
        _selected = ["lost", frame, "badge"];
        _view.ShowLocal(includeFrame: true);
        _host.Step();
        Assert.Equal((index, showsFallback), (_view.LegacyFrameIndex, _host.IsVisible("Fallback")));
        Assert.StartsWith("legacy.avatar.0", Shown);
    }

    [Fact]
    public void The_badge_is_told_once_for_each_change()
    {
        var told = new List<string>();
        _view.WithBadgeScenario = new Scenario { _ => told.Add("with") };
        _view.WithoutBadgeScenario = new Scenario { _ => told.Add("without") };
        Stage.Add(new Slot { Content = [_view.WithBadgeScenario, new Slot { _view.WithoutBadgeScenario }] });
        _view.ShowPublicBadge("badge");
        _view.Show(this, "icon", null, "badge", includeFrame: false);
        _view.Show(this, "other", null, "badge", includeFrame: false);
        _view.Clear();
        Assert.Equal("without with without with without", string.Join(' ', told));
    }

    [Fact]
    public void A_name_is_painted_gold_and_back_and_never_read_as_markup()
    {
        var regular = new TextStyle { Size = 30, Gradient = new(Color.White, Color.Black) };
        var text = new Label("x") { Style = regular, Color = Color.Black };
        var style = new PlayerNameStyle();
        style.Apply(text, isLocalPlayer: false, frameIndex: 1);
        Assert.Equal((Color.White, null, false), (text.Color, text.Style.Gradient, text.RichText));
        style.Apply(text, isLocalPlayer: false, frameIndex: 3);
        Assert.Equal((Color.Black, regular), (text.Color, text.Style));

        text.Text = style.FormatInlineName(text, @"<b>\o/", golden: true) + " won";
        _host.Step();
        Assert.Equal(@"<b>\o/ won", string.Concat(Enumerable.Range(0, text.Letters.Characters.Length).Select(text.Letters.LetterAt)));
        Assert.Equal("", PlayerNameStyle.EscapeName(null));
    }

    ICosmeticsConfig ICosmeticsService.Configuration => throw new NotSupportedException();

    IReadOnlyList<string> ICosmeticsService.OwnedCosmeticIds => [];

    IReadOnlyList<ICosmeticItemConfig> ICosmeticsService.GetItems(CosmeticType type) => [];

    bool ICosmeticsService.CanSelect(CosmeticType type, string? id) => false;

    bool ICosmeticsService.SaveSelection(IReadOnlyDictionary<CosmeticType, string>? changes) => false;

    bool ICosmeticsService.IsCosmeticReward(string? id) => false;

    bool ICosmeticsService.TryGrant(string? id, string? rewardId, string? source) => false;

    string? ICosmeticsService.GetSelectedId(CosmeticType type) => _selected[(int)type];

    string? ICosmeticsService.GetDisplayId(CosmeticType type, string? selectedId) => selectedId;

    IAsset? ICosmeticsService.GetAsset(string? id) => id == null || id.Contains("frame.") ? null : new ResourceAsset(id);

    IAsset? ICosmeticsService.GetPublicAsset(CosmeticType type, string? id) => ((ICosmeticsService)this).GetAsset(id);

    async Task<LoadResult<T>> IAssetManager.LoadAssetAsync<T>(IAsset? asset, LogOptions logOptions, CancellationToken cancellationToken)
    {
        var id = ((ResourceAsset)asset!).ResourcesPath;
        if (id == "lost")
            return default;
        if (id == "slow")
            await _slow.Task;
        var sprite = new Sprite(new Texture(4, 4, id));
        _held.Add(sprite);
        return new(true, (T)(object)sprite);
    }

    Task<LoadResult<SceneObject>> IAssetManager.InstantiateAsync(IAsset? asset, LogOptions logOptions, SceneObject? parent, CancellationToken cancellationToken) =>
        throw new NotSupportedException();

    Task<DownloadOperationResult> IAssetManager.DownloadDependencies(IAsset? asset, LogOptions logOptions) => throw new NotSupportedException();

    bool IAssetManager.IsCached(IAsset? asset) => true;

    void IAssetManager.Release(object? loaded)
    {
        if (loaded != null)
            Assert.True(_held.Remove(loaded));
    }
}
