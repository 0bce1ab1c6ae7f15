using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>The places of so many gifts, in rows above a chest at the group's middle, the lowest row full.</summary>
public sealed class GiftItemAnimationGroup : Element, IScreenElement
{
    private const float LowestRow = 460;
    private const float Gap = 24;
    private const float SecondsApart = 0.1f;
    private const float JumpSeconds = 0.5f;

    private readonly List<(Slot Slot, Vector2 Place)> _itemList = [];
    private readonly float _itemScale;

    public GiftItemAnimationGroup(int count) : base($"{count} gifts")
    {
        var mostInRow = count switch { 4 => 2, <= 6 => 3, _ => 4 };
        (_itemScale, Active) = (count switch { <= 6 => 1, <= 8 => 0.85f, _ => 0.7f }, false);
        for (var i = 0; i < count; i++)
        {
            var (row, column) = Math.DivRem(i, mostInRow);
            var inRow = Math.Min(mostInRow, count - row * mostInRow);
            var place = new Vector2((column - (inRow - 1) / 2f) * (ClaimableObjectController.Width + Gap), row * ClaimableObjectController.Height);
            _itemList.Add((new("Slot"), place * _itemScale + new Vector2(0, LowestRow)));
            Add(_itemList[i].Slot);
        }
    }

    public Element? GetItemContainerWithId(int index) => _itemList.ElementAtOrDefault(index).Slot;

    public void Activate()
    {
        Active = true;
        PlayAnimation();
    }

    /// <summary>The gifts jump out of the chest, one after the other.</summary>
    public void PlayAnimation()
    {
        Tweens.Kill(this);
        var reveal = new Sequence().Unscaled().Of(this);
        foreach (var (i, (slot, place)) in _itemList.Index())
        {
            (slot.Offset, slot.Scale) = (default, default);
            reveal.InsertCallback(i * SecondsApart, () => SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear))
                .Insert(i * SecondsApart, slot.SlideTo(place, JumpSeconds).Ease(Ease.OutBack))
                .Insert(i * SecondsApart, slot.ScaleTo(_itemScale, JumpSeconds).Ease(Ease.OutBack));
        }
    }

    public void Deactivate()
    {
        Tweens.Kill(this);
        Active = false;
    }
}

/// <summary>A group of places for each number of gifts, of which one is in use.</summary>
public sealed class GiftItemAnimationGroupManager : Element, IScreenElement
{
    public const int MostGifts = 12;

    private readonly List<GiftItemAnimationGroup> _giftGroups = [.. Enumerable.Range(1, MostGifts).Select(count => new GiftItemAnimationGroup(count))];

    public GiftItemAnimationGroupManager() : base("Gifts") => _giftGroups.ForEach(group => Add(group));

    public GiftItemAnimationGroup? ActiveGroup { get; private set; }

    public void DeactivateAllGroups() => _giftGroups.ForEach(group => group.Deactivate());

    /// <summary>A number without a group keeps the one in use; the largest serves where none is yet.</summary>
    public void SetActiveGroup(int giftCount) => ActiveGroup = _giftGroups.ElementAtOrDefault(giftCount - 1) ?? ActiveGroup ?? _giftGroups[^1];

    public void Activate() => ActiveGroup?.Activate();

    public void Deactivate() => ActiveGroup?.Deactivate();
}
