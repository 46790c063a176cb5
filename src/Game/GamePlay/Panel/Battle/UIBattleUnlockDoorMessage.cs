using GamePlay.Panel.MessageBox;

namespace GamePlay.Panel.Battle;

/// <summary>Asks whether a door may be opened for a video or for gems.</summary>
public sealed class UIBattleUnlockDoorMessage : UIMessageBox;
