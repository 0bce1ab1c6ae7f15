/*
 * Keeps the icon or prize, the amount and an optional claim button in one row, with a tick and a
 * lock as the row's siblings. Setting State decides which of them are active and how faded they
 * look, while Draw reads State and IsSpecial afresh to choose the card beneath. The constructor
 * sets State last, because the setter reaches into children that must exist by then.
 */
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>How far the player has come with a prize.</summary>
public enum RewardState { Shown, Locked, Claimable, Claimed }

/// <summary>A prize with its amount. A special one sits on violet rays, framed in gold.</summary>
public sealed class RewardTile : Element
{
    private const float Frame = 16;

    private readonly MouldPicture _card = new();
    private readonly MouldPicture _rays = new();
    private readonly Picture _tick = Marks.Tick();
    private readonly Plate _lock = Marks.Lock();
    private readonly Row _face;

    /// <param name="claim">The button that takes the amount's place while the prize can be claimed.</param>
    public RewardTile(string? icon = null, Text.Text amount = default, SmallButton? claim = null) : base("Reward")
    {
        Size = new(380, 190);
        Icon = new(icon, "Icon") { Size = new(140), MinSize = new(140) };
        Amount = new(amount, "Amount") { Style = Lettering.Edged(52) };
        ClaimButton = claim;
        _face = new Row(8, "Face") { Inset = new(20, 20, 0, 14), Content = [Icon, Amount] };
        if (claim != null)
        {
            claim.Size = new(184, 104);
            _face.Add(claim);
        }

        Content = [_face, _tick, _lock];
        State = RewardState.Shown;
    }

    public Picture Icon { get; }

    public Label Amount { get; }

    public SmallButton? ClaimButton { get; }

    /// <summary>Stands in the icon's place, for a prize that brings its own amount.</summary>
    public Element? Prize
    {
        get;
        init
        {
            field = value;
            Icon.Active = value == null;
            if (value == null)
                return;
            _face.Add(value);
            // Adding puts the prize behind the amount and the button, so it is moved to the front
            // of the row.
            value.SiblingIndex = 0;
        }
    }

    public bool IsSpecial { get; set; }

    public RewardState State
    {
        get;
        set
        {
            field = value;
            (_tick.Active, _lock.Active) = (value == RewardState.Claimed, value == RewardState.Locked);
            Icon.Alpha = Amount.Alpha = value == RewardState.Claimed ? 0.7f : 1;
            Prize?.Alpha = Icon.Alpha;
            ClaimButton?.Active = value == RewardState.Claimable;
            // Has to follow the line that switches the button, whose activity it reads. The text
            // is looked at only here, so an amount given later counts once State is set again.
            Amount.Active = Amount.Text != default && ClaimButton is not { Active: true };
        }
    }

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        // The order of the cases matters: a claimable prize gets the chosen card even if it is
        // special, and a special one keeps its gold while locked or claimed.
        var mould = State switch
        {
            RewardState.Claimable => Moulds.ChosenCard,
            _ when IsSpecial => Moulds.GoldFrame,
            RewardState.Shown => Moulds.Card,
            _ => Moulds.PaleCard,
        };
        _card.Draw(painter, mould, area);
        // Only the bottom makes room for the lip. At 380 by 190 the rays are 348 wide and 158
        // minus the lip high.
        if (IsSpecial && State != RewardState.Claimable)
            _rays.Draw(painter, Moulds.VioletRays, Rect.Between(area.Left + Frame, area.Bottom + Frame + mould.Lip, area.Right - Frame, area.Top - Frame));
    }
}
