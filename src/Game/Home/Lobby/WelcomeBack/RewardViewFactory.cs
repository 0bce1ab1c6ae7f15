using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Home.Lobby.WelcomeBack;

/// <summary>The picture of one kind of gift, with a place for its amount.</summary>
public sealed class RewardView : Element
{
    private readonly RewardTile _tile;

    public RewardView(GiftDataKey giftDataKey) : base("Gift")
    {
        var (giftType, sort) = GiftDataKey = giftDataKey;
        _tile = new(GiftLook.IconOf(new(1, sort, giftType)), "-");
        (Size, Active) = (_tile.Size, false);
        Content = [_tile, new FloatingRewardAnimation(_tile)];
    }

    public GiftDataKey GiftDataKey { get; }

    public void Activate() => Active = true;

    public void Deactivate() => Active = false;

    public void SetText(string text) => _tile.Amount.Text = Text.Plain(text);
}

/// <summary>Reveals a reward whenever it appears.</summary>
public sealed class FloatingRewardAnimation(Element reward) : Component
{
    private const float RevealSeconds = 0.6f;

    public void PlayAnimation() => reward.PopIn(RevealSeconds);

    protected override void OnEnable() => PlayAnimation();
}

/// <summary>Hands out views by the kind of gift, and takes them back for the next time.</summary>
public sealed class RewardViewFactory
{
    private readonly Dictionary<GiftDataKey, Pool<RewardView>> _pools = [];

    public RewardView Get(GiftDataKey giftDataKey)
    {
        if (!_pools.TryGetValue(giftDataKey, out var pool))
            _pools[giftDataKey] = pool = new(new RewardViewGenerator(giftDataKey), initialSize: 1);
        var view = pool.Get();
        view.Activate();
        return view;
    }

    public void Return(RewardView view)
    {
        view.Deactivate();
        _pools[view.GiftDataKey].Return(view);
    }

    private sealed class RewardViewGenerator(GiftDataKey giftDataKey) : IGenerator<RewardView>
    {
        public RewardView Generate() => new(giftDataKey);
    }
}
