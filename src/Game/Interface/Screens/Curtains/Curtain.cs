using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Screens.Curtains;

/// <summary>
/// Covers the game while what stands behind changes, and keeps taps away when it is told to. What it looks like follows
/// the configuration; players of the league have a curtain of their own.
/// </summary>
public sealed class Curtain(Element inputBlocker, IReadOnlyList<CurtainModuleBase> curtains, CurtainModuleBase leagueCurtain) : Component
{
    public const string Template = "Curtain";
    private const int Order = 100;

    private Sequence? _sequence;
    private bool _isAsked;
    private int _loads;

    public bool BlocksInput => inputBlocker.Active;

    /// <summary>Whether the screens behind stay until the curtain has closed.</summary>
    public static bool ShouldCloseScreenOnCurtainClosed => CurtainConfigData.Current.curtainType is 2 or 3;

    public void BlockInput() => Block(isAsked: true, _loads);

    public void DontBlockInput() => Block(isAsked: false, _loads);

    /// <summary>Keeps taps away while something is built. Whoever else has asked for that meanwhile is not concerned by its end.</summary>
    public async Task<T> BlockWhile<T>(Task<T> load)
    {
        Block(_isAsked, _loads + 1);
        try
        {
            return await load;
        }
        finally
        {
            Block(_isAsked, _loads - 1);
        }
    }

    /// <summary>The curtain does not keep taps away by itself.</summary>
    public Sequence CloseCurtain() => Play(module => module.CloseCurtain());

    public Sequence OpenCurtain() => Play(module => module.OpenCurtain());

    protected override void OnCreate()
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Curtain, Order);
        DontBlockInput();
    }

    private void Block(bool isAsked, int loads)
    {
        (_isAsked, _loads) = (isAsked, loads);
        inputBlocker.Active = isAsked || loads > 0;
    }

    private Sequence Play(Func<CurtainModuleBase, Tween> move)
    {
        _sequence?.Kill();
        // A pause of the board stops every motion that belongs to nothing.
        _sequence = new Sequence().Unscaled().LinkTo(this).For(this);
        return _sequence.Insert(0, move(ChooseModule()));
    }

    private CurtainModuleBase ChooseModule()
    {
        if (ServiceLocator.Get<IQiroMasterProgressService>()?.HasJoined() == true)
            return leagueCurtain;
        var count = curtains.Count;
        return curtains[(CurtainConfigData.Current.curtainType % count + count) % count];
    }
}
