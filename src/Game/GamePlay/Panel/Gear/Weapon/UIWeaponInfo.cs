namespace GamePlay.Panel;

/// <summary>A weapon with its level and mods.</summary>
public sealed class UIWeaponInfo : UIUnbuiltPanel
{
    public record struct OpenData
    {
        public int weaponId;

        /// <summary>Only shows the weapon, without a way to improve it.</summary>
        public bool isInfo;

        /// <summary>Mods that the player hasn't seen yet.</summary>
        public List<int>? unlockModList;
    }
}
