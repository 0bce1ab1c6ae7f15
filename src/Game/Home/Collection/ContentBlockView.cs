using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Collection;

/// <summary>A pack of levels as a card: its sticker, and how far the player has come.</summary>
public sealed class ContentBlockView : Element
{
    private static readonly Mould Plain = Moulds.Card;
    private static readonly Mould Now = Plain with { Outline = 12, OutlineColor = Palette.Yellow, Rim = 4, RimColor = Tone.Yellow.Outline };
    private static readonly Mould Closed = Moulds.PaleCard;

    private readonly Plate _card = new(Plain, "Card") { Inset = default };
    private readonly Picture _sticker = new(null, "Sticker") { Dock = Side.Top, Offset = new(0, -20), Size = new(240), Shadow = 6 };
    private readonly Label _name = new(name: "Name") { Dock = Side.Top, Offset = new(0, -266), Size = new(380, 60), Style = Lettering.Heavy(46), Color = Palette.Plum };
    private readonly ProgressBar _progress = new() { Dock = Side.Bottom, Offset = new(0, 40), Size = new(360, 72) };
    private readonly Label _unlock = new(name: "Unlock") { Dock = Side.Bottom, Offset = new(0, 44), Size = new(380, 60), Style = Lettering.OneLine(40), Color = Palette.Plum };
    private readonly Picture _done = new("icons/tick", "Done") { Dock = Side.Bottom, Offset = new(0, 30), Size = new(96) };
    private readonly SmallButton _collect;
    private readonly Action<ContentPack, Vector3> _claim;
    private ContentBlockViewData? _data;

    public ContentBlockView(Action<ContentPack, Vector3> claim) : base("Block")
    {
        (Size, _claim) = (new(440, ContentBlockList.RowHeight), claim);
        _collect = new("", OnClaimButtonClicked, Tone.Green, "icons/coin") { Name = "Collect", Dock = Side.Bottom, Offset = new(0, 32), Size = new(330, 92) };
        Content = [_card, _sticker, _name, _progress, _unlock, _done, _collect];
    }

    public void SetData(ContentBlockViewData data)
    {
        _data = data;
        var state = data.State;
        var isClosed = state is ContentBlockState.Locked or ContentBlockState.ComingSoon;
        _card.Mould = state == ContentBlockState.Current ? Now : isClosed ? Closed : Plain;
        (_sticker.Art, _sticker.Alpha) = (data.Pack.Sticker, isClosed ? 0.5f : 1);
        _name.Text = Text.Of(data.Pack.Name);

        _progress.Active = state == ContentBlockState.Current;
        _progress.Value = (float)data.Progress / Math.Max(data.Target, 1);
        _progress.Text = $"{data.Progress} / {data.Target}";
        _unlock.Active = state == ContentBlockState.Locked;
        _unlock.Text = Text.Of("PACK_UNLOCK", "", data.Pack.FromLevel + 1);
        _done.Active = state == ContentBlockState.Unlocked;
        _collect.Active = state == ContentBlockState.Claimable;
        _collect.Text = $"+{Localisation.Number(data.Pack.Coins)}";
    }

    private void OnClaimButtonClicked()
    {
        if (_data is not { State: ContentBlockState.Claimable } claimed)
            return;
        _claim(claimed.Pack, _collect.WorldPosition);
        SetData(claimed with { State = ContentBlockState.Unlocked });
        _sticker.PunchScale(new(0.2f), 0.5f, 6).Unscaled();
    }
}
