namespace Oravine.Game.Base.PlayerData;

/// <summary>The player's switch for the sale of personal data, for those who only read it.</summary>
public interface IReadOnlyPlayerCcpa
{
    bool CcpaToggleDisabled { get; }
}

public sealed class ReadOnlyPlayerCcpa : IReadOnlyPlayerCcpa
{
    public bool CcpaToggleDisabled => PlayerData.CCPAToggleDisabled;
}
