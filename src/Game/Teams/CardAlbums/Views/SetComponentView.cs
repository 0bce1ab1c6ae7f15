using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>A set's tile: its cover, name, progress and reward, and how many of its cards are new.</summary>
public sealed class SetComponentView : Component
{
    public static readonly Vector2 Size = new(296, 530);

    private static readonly Mould Tile = Moulds.Card with { Radius = 40 };
    private static readonly Mould CompleteTile = Moulds.GoldFrame with { Radius = 40, Lip = 14 };

    private readonly Plate _plate = new(Tile) { Inset = default };
    private readonly Plate _ribbon = new(Tile, "Ribbon") { Dock = Side.Top, Offset = new(0, -222), Size = new(308, 70) };
    private readonly LocalizedText _setName = new(name: "Name") { Inset = new(16, 16, 0, 8) };
    private readonly Badge _notificationBadge = new("") { Name = "New cards", Anchor = Side.TopRight, Offset = new(-22, -16), Scale = new(1.3f) };
    private readonly ProgressBar _progressBar = new() { Dock = Side.Top, Offset = new(0, -304), Size = new(256, 56), Tone = Tone.Green };
    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Row(102, 16, isOnPaper: true);
    private readonly Picture _tick = new("icons/tick", "Complete") { Dock = Side.Bottom, Offset = new(0, 24), Size = new(112) };
    private readonly SetCover _cover;
    private SetViewData? _data;

    /// <param name="isClickable">A tap opens the set.</param>
    public SetComponentView(bool isClickable = true)
    {
        var picture = new SceneryHeader("headers/album", 226) { Radius = 28 };
        _cover = new(picture);
        _ribbon.Add(_setName);
        _progressBar.Label.Style = Lettering.Edged(36);
        Button = new("Set", OnClick) { Size = Size, MinSize = Size, PressedScale = 0.95f, Tappable = isClickable };
        Button.Content =
        [
            _plate, new Slot { Inset = new(14), Content = [picture] }, _ribbon, _progressBar, _rewardsHolder.Element.At(Side.Bottom, 0, 18), _tick, _notificationBadge, this,
        ];
    }

    public Button Button { get; }

    public void Initialize(SetViewData data)
    {
        Follow(data);
        var tone = Tone.Of(data.SetColor);
        Button.Name = $"Set {data.SetId}";
        _cover.Load(data.SetComponentAsset);
        (_ribbon.Mould, _setName.Style) = (new(tone) { Radius = 16, Lip = 8, Light = 4, Outline = 0 }, Lettering.On(tone, 42));
        _setName.SetLocalization(data.LocalizationKey, "Set Name");
        _rewardsHolder.SetRewards(data.Rewards);
        UpdateBadge(data.NewCardsAmount.Value);
        UpdateProgress(data.CollectedCards.Value);
    }

    public void OnClick()
    {
        if (_data != null)
            SignalBus.Get<SetIconClickedSignal>().Invoke(_data);
    }

    protected override void OnDestroy() => Follow(null);

    private void Follow(SetViewData? data)
    {
        _data?.NewCardsAmount.OnValueChanged -= UpdateBadge;
        _data?.CollectedCards.OnValueChanged -= UpdateProgress;
        _data = data;
        _data?.NewCardsAmount.OnValueChanged += UpdateBadge;
        _data?.CollectedCards.OnValueChanged += UpdateProgress;
    }

    private void UpdateBadge(int newCards) => (_notificationBadge.Active, _notificationBadge.Text) = (newCards > 0, $"{newCards}");

    private void UpdateProgress(int collected)
    {
        _progressBar.ShowCount(collected, _data!.CardsData.Count);
        (_plate.Mould, _tick.Active, _rewardsHolder.Element.Active) = (_data.IsComplete ? CompleteTile : Tile, _data.IsComplete, !_data.IsComplete);
    }
}
