namespace GamePlay.Battle;

public class SkillObj;
