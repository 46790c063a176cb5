/*
 * Names the reasons for which an amount changes. SDKManager.OnItemTransaction takes one with each
 * change and sends its text as the placement. PowerManager, for instance, books power that time
 * brought under power_auto_add, and claimed overflow under power_overflow.
 */
namespace GamePlay.Manager;

/// <summary>What an amount was gained by or spent on. Analytics gets the member's name.</summary>
public enum ItemTransactionPlacement
{
    /// <summary>
    /// Renaming a member compiles, yet it also renames the placement in the reports. Gains and
    /// spending need no members of their own, since the sign of the amount tells them apart.
    /// </summary>
    everyday, gm, gear_level_up, gear_tier_up, quality_up, facility_store, quality_down, level_down, equip_store, vip_daily_reward,
    superme_daily_reward, superme_open_reward, noads_daily_reward, noads_open_reward, noads_month_open_reward, pass_reward,
    video_power_exchange, diamond_power_exchange, talent_reward, manor_reward, everyday_store, chapter_pack, level_pass,
    chapter_pass_free, chapter_pass_iap, level_pass_free, level_pass_iap, dice_pass_free, dice_pass_iap, pvp_pass_free, pvp_pass_iap,
    pet_pass_free, pet_pass_iap, pet_event_pass_free, pet_event_pass_iap, halloween_pass_free, halloween_pass_iap, money_pack, gift_3d,
    reborn, every_week_store, every_month_store, exchange_store, task, power_auto_add, power_battle_cost, power_exchange,
    defensive_upgrade, stone_slot_unlock, stone_wash, material_store, patrol, gold_store, stone_store, stage_chest, tutorial_task,
    store_every_day, store_coupon, power_overflow, battle_result, survivor, shelter, shelter_condition_reward, player_level_up,
    weapon_level_up, part_level_up, weapon_supply, skin_star, login_recovery, weapon_skin_unlock, dice_activity, activityGift, diceGift,
    unlock_door, custom_gift, pet, pet_active, pet_lvup, pet_quality, pet_lottery,
}
