using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>A plain play button that knows only the level's number.</summary>
public abstract class BasePlayButton : Component
{
    public virtual string GetLevelText() => $"Level {PlayerData.Progress + 1}";
}

/// <summary>Names the next level each time it is shown.</summary>
public sealed class CoinSystemPlayButton(ITextHolder levelText) : BasePlayButton
{
    protected override void OnEnable() => levelText.Text = GetLevelText();
}
